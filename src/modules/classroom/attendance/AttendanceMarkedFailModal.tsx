import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';
import { AppImage } from '../../../ui/pictures/AppImage';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import { useResultBox } from './useResultBox';

interface AttendanceMarkedFailModalProps {
  showFailureModal: boolean;
  /** What went wrong; `secondaryErrorMessage` says what to do about it. */
  primaryErrorMessage: string;
  secondaryErrorMessage: string;
  onPressScanAgain?: () => void;
  onPressClose: () => void;
  /** Offers no further scan, because the code has expired. */
  isSessionExpired?: boolean;
}

export function AttendanceMarkedFailModal(props: AttendanceMarkedFailModalProps) {
  const { primaryErrorMessage, secondaryErrorMessage, isSessionExpired = false } = props;
  const box = useResultBox(props.showFailureModal);
  const { common, module } = CurrentLanguage.Language;
  const [first, second] = isSessionExpired
    ? [TextType.BOLD, TextType.NORMAL]
    : [TextType.NORMAL, TextType.BOLD];
  return (
    <AppModalBox ref={box} backdropColor={CurrentTheme.Theme.BLACK} style={styles.box}>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        {isSessionExpired ? (
          <AppImage renderOnlyIcon source={ImageAssets.warningImage} pictureStyles={styles.warning} />
        ) : (
          <AppSVG source={SvgAssets.attendanceFail} width={150} height={150} />
        )}
        {primaryErrorMessage !== '' && (
          <AppText type={first} accessibilityRole="header" style={styles.text}>
            {primaryErrorMessage}
          </AppText>
        )}
        {secondaryErrorMessage !== '' && (
          <AppText type={second} style={styles.text}>
            {secondaryErrorMessage}
          </AppText>
        )}
      </ScrollView>
      <View style={styles.buttons}>
        <BoxButton
          look={isSessionExpired ? 'filled' : 'outlined'}
          title={common.closeText}
          onPress={props.onPressClose}
        />
        {!isSessionExpired && <BoxButton title={module.scanAgain} onPress={props.onPressScanAgain} />}
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '85%', maxWidth: 480, height: 380, maxHeight: '92%', padding: 20 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  warning: { width: 100, height: 100, resizeMode: 'contain' },
  text: { textAlign: 'center', color: Theme.TEXTCOLOR },
  buttons: { ...boxButtonRow, marginTop: 16 },
});
