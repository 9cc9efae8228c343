import type { Ref } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { Touchable } from '../../ui/Touchable';

interface CareerPathModalProps {
  ref: Ref<ModalBoxHandle>;
  onClose: () => void;
}

/** Says that the request for a new role was sent. Only the button closes the box. */
export function CareerPathModal({ ref, onClose }: CareerPathModalProps) {
  const { mySkills, common } = CurrentLanguage.Language;
  return (
    <AppModalBox ref={ref} backdropColor={CurrentTheme.Theme.BLACK} style={styles.box}>
      <View style={styles.header}>
        <AppText type={TextType.MBOLD} accessibilityRole="header" style={styles.title}>
          {mySkills.careerPath}
        </AppText>
        <Touchable
          accessibilityLabel={common.closeText}
          onPress={onClose}
          style={styles.close}
          testID="career-path-close"
        >
          <AppSVG source={SvgAssets.close} width={16} height={16} />
        </Touchable>
      </View>
      <View style={styles.content}>
        <AppSVG source={SvgAssets.careerAdvancemmentRequest} width={150} height={120} />
        <AppText type={TextType.BOLD} style={styles.centered}>
          {mySkills.awesome}
        </AppText>
        <AppText style={styles.centered}>{mySkills.beginUpskilling}</AppText>
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { justifyContent: 'flex-start', width: '90%', maxWidth: 480, minHeight: 300, borderRadius: 8 },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 50, paddingStart: 16 },
  title: { flex: 1, color: Theme.MYSKILLMETRICTITLE },
  close: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 16 },
  centered: { textAlign: 'center', color: Theme.MYSKILLMETRICTITLE },
});
