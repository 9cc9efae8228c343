import type { Ref } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';

interface AddSkillConfirmationModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  skillData: { skillName: string } | null;
  /** Also called when the sheet is closed by a swipe or a tap beside it. */
  onClose: () => void;
  onAddSkill: () => void;
}

/** Asks before one of a module's skills is added to the learner's own. */
export function AddSkillConfirmationModal(props: AddSkillConfirmationModalProps) {
  const { forwardedRef, skillData, onClose, onAddSkill } = props;
  const { bottom } = useSafeAreaInsets();
  const { module, common } = CurrentLanguage.Language;
  return (
    <BottomSheet
      ref={forwardedRef}
      onClose={onClose}
      style={[styles.sheet, { minHeight: '40%', paddingBottom: bottom + 20 }]}
    >
      <View style={styles.question}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.information}
          size={28}
          tintColor={CurrentTheme.Theme.BLACK}
        />
        <AppText style={styles.message}>
          {fillTerms(module.addSkillConfirmation, {
            skillName: skillData?.skillName ?? '',
          })}
        </AppText>
      </View>
      <AppButton buttonNeutral title={module.addSkill} onPress={onAddSkill} touchableStyle={styles.button} />
      <Touchable onPress={onClose} style={styles.cancel}>
        <AppText type={TextType.SEMIBOLD} style={styles.cancelText}>
          {common.cancelText}
        </AppText>
      </Touchable>
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { paddingHorizontal: 20, paddingTop: 20, gap: 8 },
  question: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  message: { textAlign: 'center', color: Theme.TEXTCOLOR },
  button: { alignSelf: 'center', width: '100%', maxWidth: 420 },
  cancel: { alignSelf: 'center', minHeight: 44, justifyContent: 'center', paddingHorizontal: 20 },
  cancelText: { color: Theme.PRIMARYCOLOR },
});
