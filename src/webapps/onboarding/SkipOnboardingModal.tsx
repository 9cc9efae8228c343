import { LinearGradient } from 'expo-linear-gradient';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';

export interface SkipOnboardingHandle {
  openPopup(): void;
}

interface SkipOnboardingModalProps {
  ref: Ref<SkipOnboardingHandle>;
  description: string;
  /** After the user has confirmed. */
  modalAction: () => void;
}

/** Asks before all further steps are left out. */
export function SkipOnboardingModal({ ref, description, modalAction }: SkipOnboardingModalProps) {
  const box = useRef<ModalBoxHandle>(null);
  useImperativeHandle(ref, () => ({ openPopup: () => box.current?.open() }));
  const { common, lxpOnboarding } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const confirm = () => {
    box.current?.close();
    modalAction();
  };
  return (
    <AppModalBox
      ref={box}
      backButtonClose
      swipeToClose
      backdropPressToClose
      backdropColor={Theme.BLACK}
      style={styles.box}
    >
      <View style={styles.heading}>
        <SVGView source={SvgAssets.exclamation} width={28} height={28} />
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
          {lxpOnboarding.skipWarningText}
        </AppText>
      </View>
      <View style={styles.line} />
      <AppText type={TextType.SNORMAL} style={styles.description}>
        {description}
      </AppText>
      <View style={styles.buttons}>
        <Touchable
          onPress={() => box.current?.close()}
          style={[styles.button, styles.cancel]}
          testID="skip-onboarding-cancel"
        >
          <AppText type={TextType.SSEMIBOLD} style={styles.cancelText}>
            {common.cancelText}
          </AppText>
        </Touchable>
        <Touchable onPress={confirm} style={styles.area} testID="skip-onboarding-confirm">
          <LinearGradient colors={[Theme.GOLD, Theme.GOLD2]} style={styles.button}>
            <AppText type={TextType.SSEMIBOLD} style={styles.confirmText}>
              {lxpOnboarding.skipAndGoToLanding}
            </AppText>
          </LinearGradient>
        </Touchable>
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '95%', maxWidth: 480, borderRadius: 16, overflow: 'hidden' },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    paddingHorizontal: 16,
    backgroundColor: Theme.GREY2,
  },
  line: { height: 2, backgroundColor: Theme.SUBMITTED_TAG },
  description: { padding: 16 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 10,
    paddingHorizontal: 16,
    paddingBottom: 16,
  },
  area: { borderRadius: 8 },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 8 },
  cancel: { borderWidth: 1, borderColor: Theme.GREY, backgroundColor: Theme.WHITE },
  cancelText: { color: Theme.GOLD },
  confirmText: { color: Theme.WHITE },
});
