import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { unlessDone } from '../../core/requests/unlessDone';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { usePageInsets } from '../../ui/bottomPadding';
import { AppModalAlert } from '../../ui/dialogs/AppModalAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import {
  type EarlyCompletionWarningHandle,
  EarlyCompletionWarningModal,
} from '../../ui/dialogs/EarlyCompletionWarningModal';
import { afterInteractions } from '../../ui/interactions';
import { useLater } from '../../ui/useLater';
import { useLatest } from '../../ui/useLatest';
import { useScreenInFront } from '../../ui/useScreenInFront';
import type { ArtifactAnalyticsTrackerV2 } from './ArtifactAnalyticsTrackerV2';
import { ArtifactInfoModal, type ArtifactInfoModalHandle } from './ArtifactInfoModal';
import { ArtifactRateAndCommentPopup } from './ArtifactRateAndCommentPopup';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';
import { FinishButton } from './FinishButton';
import { isEarly, mayFinish } from './finishRules';
import { PLAYER_HEIGHT } from './podcast/ArtifactAudioPlayer';
import { hasOwnReview } from './useFirstReviews';
import { useOwnReview } from './useOwnReview';

interface ArtifactActionsViewProps {
  artifact: ArtifactModule;
  analyticsTracker: ArtifactAnalyticsTrackerV2;
  isAnalyticsCreated: boolean;
  isArtifactCompleted: boolean;
  /** For videos: the learner has watched enough of it. */
  canShowDoneButton: boolean;
  /** For videos: YouTube can't be reached, so the video can't be played. */
  disabledMarkAsDone: boolean;
  isScrolling: boolean;
  onShare: () => void;
  /** Called with true when a dialog opens above the item, and with false when it closes. */
  onInterrupt: (isInterrupted: boolean) => void;
  onArtifactCompletionStatusChange: (isCompleted: boolean) => void;
  /** Called when the learner has finished the item and the viewer should close. */
  onFinish: () => void;
  navigation: Navigation;
}

const LEAVE_DELAY = 750;
const { VIDEO, PODCAST } = ArtifactModule.ArtifactType;

function textsFor(artifactType: unknown) {
  const { infoIconModal, finishBtnText } = CurrentLanguage.Language.artifact;
  const { video, videoInfo, podcast, podcastInfo, article } = infoIconModal;
  if (artifactType === VIDEO) return { first: video, info: videoInfo, finish: finishBtnText.video };
  if (artifactType === PODCAST) return { first: podcast, info: podcastInfo, finish: finishBtnText.podcast };
  return { first: article, info: article, finish: finishBtnText.article };
}

/** The actions for an item: finishing it with a rating, sharing it, and help on how that works. */
export function ArtifactActionsView(props: ArtifactActionsViewProps) {
  const { artifact, analyticsTracker, isAnalyticsCreated, isArtifactCompleted, canShowDoneButton } = props;
  const { disabledMarkAsDone, navigation, onInterrupt } = props;
  const { moduleId, artifactType, estimatedDurationInSecs } = artifact;
  const { bottom } = usePageInsets();
  const { ownReview, refresh } = useOwnReview(moduleId, Boolean(artifact.isCompletedAlready));
  const [isSending, setSending] = useState(false);
  const rating = useRef<ModalBoxHandle>(null);
  const info = useRef<ArtifactInfoModalHandle>(null);
  const completionNote = useRef<ModalBoxHandle>(null);
  const warning = useRef<EarlyCompletionWarningHandle>(null);
  /** The rating dialog is about to open, so playback must stay paused when the dialog before it closes. */
  const isFinishing = useRef(false);
  /** The rating was sent and the viewer is about to close, so playback must not resume. */
  const isSent = useRef(false);
  const later = useLater();

  const readState = () => ({
    artifactType,
    estimatedDurationInSecs,
    totalTime: artifact.timeSpent + analyticsTracker.timeSpentInSeconds,
    isReported: isAnalyticsCreated,
    isWatched: canShowDoneButton,
  });
  const [canFinish, setCanFinish] = useState(false);
  const look = useEffectEvent(() => setCanFinish(mayFinish(readState())));
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks at once when one of these changes
  useEffect(() => {
    look();
    const timer = setInterval(() => look(), 1000);
    return () => clearInterval(timer);
  }, [isAnalyticsCreated, canShowDoneButton]);

  const texts = textsFor(artifactType);
  const openRating = () => {
    isFinishing.current = true;
    onInterrupt(true);
    afterInteractions(() => rating.current?.open());
  };
  const goOn = () => onInterrupt(false);
  const finish = () =>
    !isArtifactCompleted && isEarly(readState()) ? warning.current?.open() : openRating();

  const handlers = useLatest({ openRating, share: props.onShare });
  const isAlreadyRated = Boolean(ownReview?.rating);
  useEffect(() => {
    navigation.setParams({
      onPressRateIcon: () => handlers.current.openRating(),
      onPressShareIcon: () => handlers.current.share(),
      onInfoClick: () => {
        onInterrupt(true);
        completionNote.current?.open();
      },
      showInfo: artifactType === VIDEO && !isArtifactCompleted,
      isAlreadyRated,
    });
  }, [navigation, artifactType, isArtifactCompleted, isAlreadyRated, onInterrupt]);

  const { onArtifactCompletionStatusChange } = props;
  useEffect(() => {
    if (isAlreadyRated) onArtifactCompletionStatusChange(true);
  }, [isAlreadyRated, onArtifactCompletionStatusChange]);

  const explainFirstVisit = useEffectEvent(() => {
    if (!isArtifactCompleted && !artifact.isCompletedAlready && artifact.timeSpent === 0) {
      info.current?.open(texts.first.message);
    }
  });
  // If another screen has opened while the item was loading, the explanation waits until the item is in front.
  const isInFront = useScreenInFront();
  const isVisitExplained = useRef(false);
  useEffect(() => {
    if (!isInFront || isVisitExplained.current) return;
    isVisitExplained.current = true;
    explainFirstVisit();
  }, [isInFront]);

  const send = async (stars: number, comments: string) => {
    setSending(true);
    try {
      await unlessDone(
        ArtifactsAPIHelper.addArtifactRatingAndComments({ artifactId: moduleId, rating: stars, comments }),
        () => hasOwnReview(moduleId),
      );
    } catch {
      setSending(false);
      showFailure(CurrentLanguage.Language.artifact.failedAddingRateAndComment);
      return false;
    }
    isSent.current = true;
    fireRefreshEvents('completedContentItem');
    AppEvents.fire('artifactCompleted', moduleId);
    void refresh();
    onArtifactCompletionStatusChange(true);
    showSnackbar({
      text: CurrentLanguage.Language.artifact.thankyouForRating,
      backgroundColor: CurrentTheme.Theme.SUCCESS,
      duration: SNACKBAR_DURATION,
    });
    rating.current?.close();
    setSending(false);
    later(() => {
      if (navigation.isFocused()) props.onFinish();
      else closeOwnScreen(navigation);
    }, LEAVE_DELAY);
    return true;
  };

  const { artifact: language, common, youtube } = CurrentLanguage.Language;
  const { earlyCompletionWarning, infoIconModal } = language;
  const isReady = isAnalyticsCreated || canShowDoneButton || disabledMarkAsDone;
  const isWaiting = artifactType === VIDEO ? !canShowDoneButton : !isAnalyticsCreated;
  const finishText = isReady ? texts.finish : language.pleaseWait;
  return (
    <>
      <FinishButton
        label={isArtifactCompleted ? language.completed : finishText}
        isCompleted={isArtifactCompleted}
        isWaiting={isWaiting && !isArtifactCompleted}
        isDisabled={!canFinish && !isAlreadyRated}
        isSmall={props.isScrolling}
        onPress={finish}
        onInfoPress={() => info.current?.open(texts.info.message)}
        style={{ bottom: bottom + 20 + (artifactType === PODCAST ? PLAYER_HEIGHT : 0) }}
      />
      <ArtifactRateAndCommentPopup
        forwardedRef={rating}
        moduleId={moduleId}
        currentUserResponse={ownReview}
        isDisabled={!canFinish}
        isSending={isSending}
        addArtifactRatingAndComment={send}
        onClose={() => {
          isFinishing.current = false;
          if (!isSent.current) goOn();
        }}
      />
      <ArtifactInfoModal
        ref={info}
        title={infoIconModal.title}
        button={infoIconModal.buttonText}
        onOpen={() => onInterrupt(true)}
        onClose={goOn}
      />
      <AppModalAlert
        forwardedRef={completionNote}
        message={fillTerms(youtube.artifactCompletionMessage, {
          completionPercentage: ApplicationSettingsHelper.getYoutubePlayerThreshold,
        })}
        positiveText={common.okayText}
        negativeText=""
        onClosed={goOn}
      />
      <EarlyCompletionWarningModal
        ref={warning}
        title={earlyCompletionWarning.title}
        message={earlyCompletionWarning.description}
        positiveButton={earlyCompletionWarning.article.positive}
        negativeButton={earlyCompletionWarning.article.negative}
        onOpen={() => onInterrupt(true)}
        onContinue={() => handlers.current.openRating()}
        onCancel={() => {
          if (!isFinishing.current) goOn();
        }}
      />
    </>
  );
}
