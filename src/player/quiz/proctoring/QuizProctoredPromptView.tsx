import { useRef } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { type AjaxFailure, HTTP_STATUS_CODES } from '../../../core/requests/AjaxCaller';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { type SvgAsset, SvgAssets } from '../../../core/theme/SvgAssets';
import { ApprovalStatus } from '../../../profile/ApprovalStatus';
import { FaceVerificationApi } from '../../../profile/FaceVerificationApi';
import { QuizProctoredNotAvailableView } from '../../../profile/QuizProctoredNotAvailableView';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppText, TextType } from '../../../ui/AppText';
import { readingColumn } from '../../../ui/columns';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../../ui/dialogs/BoxButton';
import { LoadingMask } from '../../../ui/LoadingMask';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useLoad } from '../../../ui/lists/useLoad';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { useInsets } from '../../../ui/useInsets';
import { useNeededBox } from '../../useNeededBox';
import { QuizParticipantApi } from '../QuizParticipantApi';

interface QuizProctoredPromptViewProps {
  navigation: Navigation;
  onCancel: () => void;
  onNext: () => void;
}

const { PENDING_CAPTURE, PENDING_VERIFICATION, REQUEST_UPDATE } = ApprovalStatus;
const unready: number[] = [PENDING_CAPTURE, PENDING_VERIFICATION, REQUEST_UPDATE];
/** Time for the quiz to close before the profile opens, in milliseconds. */
const PROFILE_DELAY = 1000;

async function isFaceReady(): Promise<boolean> {
  const [isAvailable, { verificationStatus }] = await Promise.all([
    QuizParticipantApi.isFaceAvailableForThisUser(),
    FaceVerificationApi.getFaceVerificationStatusForProctored(),
  ]);
  return isAvailable && !unready.includes(verificationStatus);
}

/**
 * Whether the check of the learner's photo may work later. Until then, don't ask for a new photo: it would
 * replace the one on the server.
 */
function hasFailedForNow(error: unknown): boolean {
  const { status, responseText } = (error ?? {}) as Partial<AjaxFailure>;
  const hadNoAnswer = status === 0 && responseText === '';
  return hadNoAnswer || Number(status) >= HTTP_STATUS_CODES.INTERNAL_SERVER_ERROR;
}

const Rule = ({ picture, text }: { picture: SvgAsset; text: string }) => (
  <View style={styles.rule}>
    <View style={styles.picture}>
      <AppSVG source={picture} width={48} height={48} />
    </View>
    <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.ruleText}>
      {text}
    </AppText>
  </View>
);

/**
 * Shows the rules of a proctored quiz. The learner can go on only if the server has a verified photo of them.
 */
export function QuizProctoredPromptView({ navigation, onCancel, onNext }: QuizProctoredPromptViewProps) {
  const missingFace = useRef<ModalBoxHandle>(null);
  const { data: isReady, error, loadingState, retry } = useLoad({ key: ['quizFace'], load: isFaceReady });
  const isFetching = loadingState === LoadingState.FETCHING;
  const isOpen = hasFailedForNow(error);
  useNeededBox(!isFetching && !isReady && !isOpen, () => missingFace.current?.open());

  const takePhoto = () => {
    missingFace.current?.close();
    onCancel();
    setTimeout(
      () => navigateToScreen(navigation, RouteNames.MY_PROFILE_VIEW, { canBeginFaceCaptureDirectly: true }),
      PROFILE_DELAY,
    );
  };
  const { bottom, top } = useInsets();
  const { activity, common } = CurrentLanguage.Language;
  const { quiz } = activity;
  return (
    <View style={[styles.screen, { paddingTop: top, paddingBottom: bottom + 12 }]}>
      <StatusBarConfiguration translucent barStyle="dark-content" />
      <ScrollView contentContainerStyle={styles.content}>
        <AppSVG source={SvgAssets.quizProctored} width={200} height={130} />
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
          {quiz.proctoredPromptTitle}
        </AppText>
        <AppText type={TextType.XSNORMAL} style={styles.description}>
          {quiz.proctoredPromptDescription}
        </AppText>
        <Rule picture={SvgAssets.quizProctoredPromptOne} text={quiz.proctoredPromptOne} />
        <Rule picture={SvgAssets.quizProctoredPromptFour} text={quiz.proctoredPromptFour} />
        <Rule picture={SvgAssets.quizProctoredPromptTwo} text={quiz.proctoredPromptTwo} />
        <Rule picture={SvgAssets.quizProctoredPromptThree} text={quiz.proctoredPromptThree} />
      </ScrollView>
      {isOpen && !isFetching && (
        <AppText type={TextType.SNORMAL} accessibilityRole="alert" style={styles.failure}>
          {AppHelper.getOnlineStatus() ? common.alert.somethingWentWrong : common.alert.offlineAlert}
        </AppText>
      )}
      {isFetching ? (
        <LoadingMask style={styles.wait} />
      ) : (
        <View style={styles.buttons}>
          <BoxButton
            look="outlined"
            title={common.cancelText}
            onPress={onCancel}
            testID="quiz-proctored-cancel"
          />
          {isReady && <BoxButton title={common.next} onPress={onNext} testID="quiz-proctored-next" />}
          {isOpen && <BoxButton title={common.retryText} onPress={retry} testID="quiz-proctored-retry" />}
        </View>
      )}
      <QuizProctoredNotAvailableView forwardedRef={missingFace} onClose={onCancel} onBegin={takePhoto} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  content: {
    ...readingColumn,
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 13,
    padding: 20,
  },
  title: { textAlign: 'center', color: Theme.BLACK },
  description: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  rule: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: 15,
    minHeight: 65,
    paddingEnd: 12,
    borderRadius: 6,
    backgroundColor: Theme.GREY2,
  },
  picture: { width: 65, alignItems: 'center' },
  ruleText: { flex: 1, color: Theme.TEXTCOLOR },
  failure: { paddingHorizontal: 20, paddingTop: 8, textAlign: 'center', color: Theme.ALERT },
  wait: { flex: 0, flexBasis: 70, backgroundColor: 'transparent' },
  buttons: { ...readingColumn, flexDirection: 'row', gap: 12, paddingHorizontal: 20, paddingTop: 8 },
});
