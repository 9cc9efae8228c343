import { Fragment, type ReactNode, type Ref } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecords } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { InfoAlert } from '../../ui/dialogs/InfoAlert';
import { Touchable } from '../../ui/Touchable';
import type { SkillEntry } from './useSkillMapping';

interface AssociatedSkillsModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  moduleData: { skillUserDetails?: unknown };
  renderSkillTag: (skill: SkillEntry) => ReactNode;
  onClose: () => void;
}

/** Lists all skills of a module. */
export function AssociatedSkillsModal(props: AssociatedSkillsModalProps) {
  const { forwardedRef, moduleData, renderSkillTag, onClose } = props;
  const { bottom } = useSafeAreaInsets();
  const { module, PIIDataProtection, common } = CurrentLanguage.Language;
  return (
    <BottomSheet
      ref={forwardedRef}
      onClose={onClose}
      style={[styles.sheet, { maxHeight: '70%', paddingBottom: bottom }]}
    >
      <AppText type={TextType.BOLD} uppercase accessibilityRole="header" style={styles.title}>
        {module.addSkillTitle}
      </AppText>
      <InfoAlert
        infoShort={module.actionCannotBeUndoneMessage}
        infoTitle={PIIDataProtection.title}
        infoLong={PIIDataProtection.fullInformation}
      />
      <ScrollView style={styles.scroller}>
        <View style={styles.tags}>
          {readRecords<SkillEntry>(moduleData.skillUserDetails).map((skill) => (
            <Fragment key={skill.skillId ?? skill.skillName}>{renderSkillTag(skill)}</Fragment>
          ))}
        </View>
      </ScrollView>
      <Touchable onPress={onClose} style={styles.close}>
        <AppText type={TextType.BOLD} uppercase style={styles.closeText}>
          {common.closeText}
        </AppText>
      </Touchable>
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { minHeight: 300, paddingHorizontal: 20, paddingTop: 20, gap: 16 },
  title: { textAlign: 'center', color: Theme.TEXTCOLOR },
  scroller: { flexShrink: 1, flexGrow: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  close: { alignSelf: 'center', minHeight: 48, justifyContent: 'center', paddingHorizontal: 20 },
  closeText: { color: Theme.PRIMARYCOLOR },
});
