import type { Ref } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { textScale } from '../../ui/textScale';
import { AppSwitchReminderDays, getDateDiff, getSwitchDateText } from './appSwitchSchedule';
import { PopupBox } from './PopupBox';

interface AppSwitchModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  onReminderClick?: () => void;
  onDownloadClick?: () => void;
  /** Called when the back button closes the pop-up. */
  onClose?: () => void;
  backButtonClose?: boolean;
}

/** Announces that the organisation moves to the platform's own app, and how to move there. */
export function AppSwitchModal(props: AppSwitchModalProps) {
  const { forwardedRef, onReminderClick, onDownloadClick, onClose, backButtonClose = true } = props;
  const texts = CurrentLanguage.Language.common.appSwitchModal;
  const { BLACK, SECURITY_BG, EXPERIENCE_BG, FEATURES_BG } = CurrentTheme.Theme;
  const benefits = [
    { icon: ImageAssets.shield, color: SECURITY_BG, text: texts.security },
    { icon: ImageAssets.medalRibbonStar, color: EXPERIENCE_BG, text: texts.experience },
    { icon: ImageAssets.moreFeatures, color: FEATURES_BG, text: texts.features },
  ];
  const steps = [texts.download, texts.install, texts.wait, texts.open, texts.login];
  return (
    <PopupBox
      forwardedRef={forwardedRef}
      onDismiss={onClose}
      backButtonClose={backButtonClose}
      backdropColor={BLACK}
      style={styles.box}
    >
      <AppImage renderOnlyIcon source={ImageAssets.announcement} pictureStyles={styles.picture} />
      <AppText type={TextType.BOLD} numberOfLines={2} accessibilityRole="header" style={styles.title}>
        {texts.title}
      </AppText>
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.body}
      >
        <AppText type={TextType.SMEDIUM} numberOfLines={3} style={styles.centered}>
          {`${texts.info1} `}
          <AppText type={TextType.SBOLD}>{getSwitchDateText()}</AppText>
          {` ${texts.info2} `}
          <AppText type={TextType.SBOLD}>Korval</AppText>
        </AppText>
        <AppText type={TextType.SBOLD} numberOfLines={2} style={styles.centered}>
          {texts.makeTheSwitch}
        </AppText>
        {benefits.map(({ icon, color, text }) => (
          <View key={text} style={styles.benefit}>
            <View style={[styles.square, { backgroundColor: color }]}>
              <AppImage renderOnlyIcon source={icon} pictureStyles={styles.icon} />
            </View>
            <AppText type={TextType.SMEDIUM} style={styles.text}>
              {text}
            </AppText>
          </View>
        ))}
        <View style={styles.steps}>
          <AppText type={TextType.SBOLD} style={styles.centered}>
            {texts.steps}
          </AppText>
          {steps.map((step) => (
            <View key={step} style={styles.step}>
              <View style={styles.bullet} />
              <AppText type={TextType.SMEDIUM} numberOfLines={2} style={styles.text}>
                {step}
              </AppText>
            </View>
          ))}
        </View>
      </ScrollView>
      <View style={styles.buttons}>
        {getDateDiff() > AppSwitchReminderDays.tMinusZero && (
          <AppButton
            buttonNeutral
            title={texts.remindMe}
            textType={TextType.XSSEMIBOLD}
            textStyle={styles.remindText}
            touchableStyle={styles.button}
            containerStyle={[styles.face, styles.remind]}
            onPress={() => onReminderClick?.()}
            testID="app-switch-remind"
          />
        )}
        <AppButton
          buttonNeutral
          title={texts.downloadApp}
          textType={TextType.XSSEMIBOLD}
          touchableStyle={styles.button}
          containerStyle={[styles.face, styles.download]}
          onPress={() => onDownloadClick?.()}
          testID="app-switch-download"
        />
      </View>
    </PopupBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: '90%',
    maxWidth: 480,
    maxHeight: '85%',
    borderRadius: 12,
    paddingHorizontal: 16,
    paddingBottom: 16,
  },
  picture: { width: 90, height: 90, marginTop: 20, alignSelf: 'center' },
  title: { marginTop: 12, color: Theme.TEXTCOLOR, textAlign: 'center' },
  scroll: { flexGrow: 0, flexShrink: 1, marginVertical: 12 },
  body: { gap: 12 },
  centered: { color: Theme.TEXTCOLOR, textAlign: 'center' },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  square: { width: 25, height: 25, borderRadius: 5, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 18, height: 18 },
  text: { flex: 1, color: Theme.TEXTCOLOR },
  steps: { gap: 8, padding: 12, borderRadius: 10, backgroundColor: Theme.OJT_CARD_BG },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  bullet: { width: 8, height: 8, borderWidth: 1, borderRadius: 4, borderColor: Theme.APPSWITCHPURPLE1 },
  buttons: { flexDirection: 'row', justifyContent: 'space-evenly', gap: 8 },
  button: { width: 130 * textScale(), flexShrink: 1 },
  face: { height: 35, paddingHorizontal: 6, borderRadius: 10 },
  remind: {
    borderWidth: 1,
    borderColor: Theme.GREY4,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  remindText: { color: Theme.APPSWITCHPURPLE1 },
  download: { backgroundColor: Theme.APPSWITCHPURPLE2 },
});
