import { LinearGradient } from 'expo-linear-gradient';
import { type RefObject, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { readNumber } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { readDate } from '../../models/readDate';
import { pushScreen } from '../../shell/navigation/NavigationHelper';
import { replaceOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { progressProps } from '../../ui/progressProps';
import { useIsMounted } from '../../ui/useIsMounted';
import { type OJT, OJTAPIHelper } from '../OJTAPIHelper';
import { OJTVerificationCodeAction, OJTVerificationCodeType } from '../ojtVocabulary';
import { OJTHelper } from './OJTHelper';

interface OJTDetailsModalProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  ojt: OJT;
  /** Called when the box has closed. */
  onClose: () => void;
  /** Called if the session can't be started: it may have been started or ended already. */
  onFailed: () => void;
  /** The navigation of the list's screen, which the check list may replace. */
  navigation: Navigation;
}

const { START } = OJTVerificationCodeType;
const { GENERATE, VERIFY } = OJTVerificationCodeAction;

function Section({ title, text }: { title: string; text?: string }) {
  if (!text) return null;
  return (
    <View style={styles.section}>
      <AppText type={TextType.SSEMIBOLD} accessibilityRole="header" style={styles.title}>
        {title}
      </AppText>
      <AppText style={styles.text}>{text}</AppText>
    </View>
  );
}

const Fact = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.fact}>
    <AppText type={TextType.SSEMIBOLD} style={styles.title}>{`${label}:`}</AppText>
    <AppText style={styles.text}>{value}</AppText>
  </View>
);

function Progress({ percentage }: { percentage: number }) {
  const { ojt } = CurrentLanguage.Language;
  const [start, end] = LocalesHelper.isRTL() ? [1, 0] : [0, 1];
  return (
    <View style={styles.progress}>
      <View style={styles.fact}>
        <AppText type={TextType.SSEMIBOLD} style={[styles.title, CommonStyles.flex]}>
          {ojt.progress}
        </AppText>
        <AppText type={TextType.SNORMAL} style={styles.text}>
          {fillTerms(ojt.completedPercentage, { percentage: `${percentage}%` })}
        </AppText>
      </View>
      <View {...progressProps(percentage / 100, ojt.progress)} style={styles.track}>
        <LinearGradient
          colors={CurrentTheme.Theme.APP_GRADIENT}
          start={{ x: start, y: 0 }}
          end={{ x: end, y: 0 }}
          style={[styles.bar, { width: `${Math.min(percentage, 100)}%` }]}
        />
      </View>
    </View>
  );
}

/** What a session is about, and the button that begins it. */
export function OJTDetailsModal({ forwardedRef, ojt, onClose, onFailed, navigation }: OJTDetailsModalProps) {
  const [isStarting, setStarting] = useState(false);
  const isMounted = useIsMounted();
  const { height } = useWindowDimensions();
  const { otpEnabled } = ApplicationSettingsHelper.ojtConfiguration;
  const { common, filter, ojt: texts } = CurrentLanguage.Language;
  const { LINEAR_GRADIENT_LEFT = '#0000000F', LINEAR_GRADIENT_RIGHT = '#00000005' } = CurrentTheme.Theme;

  const close = () => forwardedRef.current?.close();

  const start = async () => {
    if (isStarting) return;
    setStarting(true);
    try {
      await OJTAPIHelper.verificationCodes(ojt.id, START, GENERATE, ojt.evaluateeId);
      if (!otpEnabled) await OJTAPIHelper.verificationCodes(ojt.id, START, VERIFY, ojt.evaluateeId, {});
      // If the evaluator has closed the box in the meantime, open nothing.
      if (!isMounted.current) return;
      if (otpEnabled) {
        close();
        // Open nothing over another screen: the evaluator can ask for the code again.
        if (navigation.isFocused()) {
          pushScreen(navigation, RouteNames.OJT_OTP_VIEW, { ojt, verificationCodeType: START });
        }
      } else {
        replaceOwnScreen(navigation, RouteNames.OJT_WEB_VIEW, {
          postMessageType: 'OJT_CHECK_LIST',
          ojt,
        });
      }
    } catch {
      showFailureBriefly(common.alert.somethingWentWrong);
      onFailed();
    } finally {
      setStarting(false);
    }
  };

  const { passSetting, assignedOn, dueInDays } = ojt;
  const completionProgress = readNumber(ojt.completionProgress, 0);
  const isGrading = passSetting?.isGrading ?? false;
  const passCriteria = passSetting?.passCriteria ?? 0;
  return (
    <AppModalBox
      ref={forwardedRef}
      backButtonClose
      backdropPressToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      onClosed={onClose}
      style={[styles.box, { maxHeight: height * 0.8 }]}
    >
      <LinearGradient
        colors={[LINEAR_GRADIENT_LEFT, LINEAR_GRADIENT_RIGHT]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.header}
      >
        <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.name}>
          {ojt.name}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={15}
          tintColor={CurrentTheme.Theme.BLACK}
          accessibilityLabel={common.closeText}
          onPress={close}
          containerStyle={CommonStyles.topBarButtonContainer}
          testID="ojt-details-close"
        />
      </LinearGradient>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
        <Section title={texts.trainingVenue} text={ojt.venue} />
        <Section title={texts.trainingObjectives} text={ojt.objectives} />
        {isGrading && passCriteria > 0 && <Fact label={texts.passCriteria} value={`${passCriteria}%`} />}
        {readDate(assignedOn) && dueInDays != null && (
          <Fact
            label={filter.dueDate}
            value={DateFormatHelper.formatDate(
              DateFormatHelper.getDueDate(assignedOn, dueInDays),
              'MMM DD, YYYY',
            )}
          />
        )}
        {completionProgress > 0 && <Progress percentage={completionProgress} />}
      </ScrollView>
      <AppButton
        buttonNeutral
        title={(!otpEnabled && OJTHelper.actionButtonText(ojt.status)) || texts.generateOTP}
        onPress={start}
        disabled={isStarting}
        showSpinner={isStarting}
        spinnerColor={CurrentTheme.Theme.WHITE}
        touchableStyle={styles.button}
        testID="ojt-start"
      />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', paddingStart: 16 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  scroll: { flexGrow: 0, flexShrink: 1 },
  body: { gap: 14, padding: 16 },
  section: { gap: 4 },
  title: { color: Theme.TEXTCOLORTWO },
  text: { color: Theme.TEXTCOLOR },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  progress: { gap: 6, maxWidth: 400 },
  track: { height: 8, overflow: 'hidden', borderRadius: 4, backgroundColor: Theme.BORDER2 },
  bar: { height: '100%', borderRadius: 4 },
  button: { alignSelf: 'flex-end', margin: 16, marginTop: 0 },
});
