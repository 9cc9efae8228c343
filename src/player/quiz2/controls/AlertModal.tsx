import type { Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { type SvgAsset, SvgAssets } from '../../../core/theme/SvgAssets';
import { Utilities } from '../../../core/utilities/Utilities';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { SVGView } from '../../../ui/pictures/SVGView';
import { useTheme } from '../theme/ThemeProvider';
import { AnimatedButton, AnimatedButtonType } from './AnimatedButton';

export const AlertModalType = { Success: 1, Waring: 2, Error: 3, Confirmation: 4, TimesUp: 5 } as const;
export type AlertModalType = (typeof AlertModalType)[keyof typeof AlertModalType];

const looks: Record<AlertModalType, { source: SvgAsset; fill?: string }> = {
  [AlertModalType.Success]: { source: SvgAssets.warning, fill: '#5BC589' },
  [AlertModalType.Waring]: { source: SvgAssets.warning, fill: '#EA8701' },
  [AlertModalType.Error]: { source: SvgAssets.warning, fill: '#DA3832' },
  [AlertModalType.Confirmation]: { source: SvgAssets.questionConfirmation, fill: '#EA8701' },
  [AlertModalType.TimesUp]: { source: SvgAssets.timerIcon },
};

interface AlertModalProps {
  forwardedRef?: Ref<ModalBoxHandle>;
  alertType: AlertModalType;
  title?: string;
  message: string;
  /** Pressing the buttons does not close the alert by itself. */
  primaryButtonText?: string;
  onPrimaryButtonClick?: () => void;
  secondaryButtonText?: string;
  onSecondaryButtonClick?: () => void;
  footerStyles?: StyleProp<ViewStyle>;
}

const ILLUSTRATION = 67;

/** An alert in the quiz's colours. Only the handlers of its buttons close it. */
export function AlertModal(props: AlertModalProps) {
  const { title = '', message, primaryButtonText, secondaryButtonText } = props;
  const { colors } = useTheme();
  const color = { color: colors.textColor };
  const disableAnimatedTouchable = PlatformHelper.isAndroid();
  return (
    <AppModalBox
      ref={props.forwardedRef}
      backdropColor={colors.backdropColor}
      style={[styles.box, title !== '' && styles.titledBox, { backgroundColor: colors.background }]}
    >
      <View style={styles.content}>
        <SVGView {...looks[props.alertType]} width={ILLUSTRATION} height={ILLUSTRATION} />
        {title !== '' && (
          <AppText
            type={TextType.SSEMIBOLD}
            numberOfLines={1}
            accessibilityRole="header"
            style={[styles.text, color]}
          >
            {title}
          </AppText>
        )}
        <AppText type={TextType.SNORMAL} numberOfLines={3} style={[styles.text, styles.message, color]}>
          {message}
        </AppText>
      </View>
      <View style={[styles.footer, props.footerStyles]}>
        {secondaryButtonText && (
          <View style={[styles.outline, { borderColor: colors.buttonBackground }]}>
            <AnimatedButton
              type={AnimatedButtonType.Secondary}
              title={secondaryButtonText}
              onPress={props.onSecondaryButtonClick ?? Utilities.emptyFn}
              disableAnimatedTouchable={disableAnimatedTouchable}
              containerStyle={styles.outlined}
            />
          </View>
        )}
        {primaryButtonText && (
          <AnimatedButton
            type={AnimatedButtonType.Primary}
            title={primaryButtonText}
            onPress={props.onPrimaryButtonClick ?? Utilities.emptyFn}
            disableAnimatedTouchable={disableAnimatedTouchable}
          />
        )}
      </View>
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, minHeight: 248, padding: 16, borderRadius: 12 },
  titledBox: { minHeight: 275, paddingBottom: 20 },
  content: { flexGrow: 1, alignItems: 'center' },
  text: { marginTop: 12, textAlign: 'center' },
  message: { marginBottom: 24 },
  footer: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
  outline: { borderWidth: 1, borderRadius: 21, overflow: 'hidden' },
  outlined: { height: 40, shadowOpacity: 0, elevation: 0 },
});
