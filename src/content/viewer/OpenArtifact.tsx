import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { YoutubePlayerView } from '../../media/players/YoutubePlayerView';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { AppShareView } from '../../modules/AppShareView';
import { appState } from '../../platform/appState';
import { dismissByDrag } from '../../platform/keyboard';
import type { YoutubePlayerHandle } from '../../platform/youtubePlayer';
import { HEADER_HEIGHT } from '../../shell/navigation/headers/commonHeader';
import { AppText, TextType } from '../../ui/AppText';
import { ColorBelowPage, usePageInsets } from '../../ui/bottomPadding';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { ScrollView } from '../../ui/lists/ScrollView';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useInsets } from '../../ui/useInsets';
import { ViewMoreText } from '../ViewMoreText';
import { ArticlePage } from './ArticlePage';
import { ArtifactActionsView } from './ArtifactActionsView';
import { ArtifactAnalyticsTrackerV2 } from './ArtifactAnalyticsTrackerV2';
import { ArtifactAverageRatingView } from './ArtifactAverageRatingView';
import { ArtifactSkillsAndTagView } from './ArtifactSkillsAndTagView';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';
import {
  ArtifactAudioPlayer,
  type ArtifactAudioPlayerHandle,
  PLAYER_HEIGHT,
} from './podcast/ArtifactAudioPlayer';
import { RelatedArtifactsView } from './RelatedArtifactsView';
import { useArtifactVideo } from './useArtifactVideo';
import { useSharableLink } from './useSharableLink';

interface OpenArtifactProps {
  artifact: ArtifactModule;
  /** While false, `artifact` only has what the calling screen knew, and no time is measured. */
  isLoaded: boolean;
  navigation: Navigation;
  onFinish: () => void;
}

const RELATED_COUNT = 3;
const SCROLLED = 150;
/** The height of the button that floats above the end of the page. */
const FINISH_HEIGHT = 84;

/** Measures the time of a visit and reports it until the viewer closes. */
function useTracker(
  { artifact, isLoaded }: OpenArtifactProps,
  getPosition: () => Promise<number> | undefined,
) {
  const [tracker, setTracker] = useState<ArtifactAnalyticsTrackerV2>();
  const [state, setState] = useState({ isReported: false, isComplete: false });
  const { moduleId, artifactType, lastPlayedDuration } = artifact;
  // biome-ignore lint/correctness/useExhaustiveDependencies: one tracker for each visit
  useEffect(() => {
    if (!isLoaded) return;
    const visit = new ArtifactAnalyticsTrackerV2({
      moduleId,
      artifactType,
      lastPlayedDuration,
      getPosition,
      onReport: () => {
        const isComplete = visit.isArtifactCompleted;
        setState({ isReported: true, isComplete });
        if (!isComplete) return;
        if (!artifact.isCompletedAlready) fireRefreshEvents('completedContentItem');
        AppEvents.fire('artifactCompleted', moduleId);
      },
    });
    setTracker(visit);
    // A video sends its first report when it starts to play.
    if (artifactType !== ArtifactModule.ArtifactType.VIDEO) void visit.startTrackingArtifact();
    const stopListening = appState.subscribe((next) => next === 'background' && visit.leaveApp());
    return () => {
      stopListening();
      void visit.endTracking().then((isTaken) => {
        if (isTaken) fireRefreshEvents('leftContentItem');
      });
    };
  }, [isLoaded]);
  return { tracker, ...state };
}

function useAppState() {
  const [state, setState] = useState(appState.current);
  useEffect(() => appState.subscribe(setState), []);
  return state;
}

/** Whether YouTube can't be reached; false while this is being checked. */
function useRestriction(isVideo: boolean, navigation: Navigation) {
  const [isRestricted, setRestricted] = useState(false);
  useEffect(() => {
    if (!isVideo) return;
    let isGone = false;
    navigation.setParams({ enableRating: false });
    ArtifactsAPIHelper.checkIsYoutubePlayable().then(
      () => !isGone && navigation.setParams({ enableRating: true }),
      () => !isGone && setRestricted(true),
    );
    return () => {
      isGone = true;
    };
  }, [isVideo, navigation]);
  return isRestricted;
}

/** An item with related content and reviews. Time counts only while the learner reads, watches or listens. */
export function OpenArtifact(props: OpenArtifactProps) {
  const { artifact, isLoaded, navigation } = props;
  const { PODCAST, VIDEO } = ArtifactModule.ArtifactType;
  const isVideo = artifact.artifactType === VIDEO;
  const isPodcast = artifact.artifactType === PODCAST;
  const { top, bottom } = useInsets();
  const page = usePageInsets();
  const { height } = useWindowDimensions();
  const player = useRef<YoutubePlayerHandle>(null);
  const podcast = useRef<ArtifactAudioPlayerHandle>(null);
  const shareSheet = useRef<ModalBoxHandle>(null);
  const [isInterrupted, setInterrupted] = useState(false);
  const [isDone, setDone] = useState(Boolean(artifact.isCompletedAlready));
  const [isPageLoaded, setPageLoaded] = useState(false);
  const [isScrolling, setScrolling] = useState(false);

  const { tracker, isReported, isComplete } = useTracker(props, () => video.getPosition());
  const isRestricted = useRestriction(isVideo && isLoaded, navigation);
  const { sharableLink, askAgain } = useSharableLink(artifact, isLoaded);
  const isFocused = useIsFocused();
  const isActive = useAppState() === 'active';
  const video = useArtifactVideo({ artifact, tracker, player, isCovered: isInterrupted || !isFocused });

  const isText = !isVideo && !isPodcast;
  const isRead = isActive && isFocused && !isInterrupted;
  useEffect(() => {
    if (!isText) return;
    if (isRead) tracker?.resumeTracking();
    else tracker?.pauseTracking();
  }, [tracker, isText, isRead]);

  useEffect(() => {
    if (!isActive) podcast.current?.pausePlayback();
  }, [isActive]);
  useEffect(() => {
    if (!isInterrupted || !podcast.current?.pausePlayback()) return;
    return () => podcast.current?.resumePlayback();
  }, [isInterrupted]);

  const onCompletion = (isCompleted: boolean) => {
    if (tracker) tracker.updateCompletionStatus = isCompleted;
    setDone(isCompleted);
  };

  const foot = FINISH_HEIGHT + (isPodcast ? PLAYER_HEIGHT : 0);
  const { postContent, metaData } = artifact.shareArtifactData;
  return (
    <View style={styles.screen}>
      <StatusBarConfiguration />
      <ScrollView
        scrollEventThrottle={16}
        keyboardDismissMode={dismissByDrag}
        onScroll={({ nativeEvent }) => {
          setScrolling(nativeEvent.contentOffset.y > SCROLLED);
          // Scrolling by mouse wheel or keyboard triggers no `onScrollBeginDrag`.
          tracker?.clearAndResetInActiveTimeoutTracker();
        }}
        onScrollBeginDrag={() => tracker?.clearAndResetInActiveTimeoutTracker()}
        contentContainerStyle={{ paddingBottom: page.bottom + foot }}
        testID="artifact-scroll"
      >
        {isVideo ? (
          <View style={isRestricted && styles.restricted}>
            <YoutubePlayerView
              playerRef={player}
              videoId={artifact.enrollmentUrl}
              playVideo={video.isWanted}
              onChangeState={video.onChangeState}
              onUnavailable={video.onUnavailable}
              isAccessRestricted={isRestricted}
              room={height - top - bottom - HEADER_HEIGHT - foot}
            />
          </View>
        ) : (
          <ArticlePage artifact={artifact} sharableLink={sharableLink} onLoaded={() => setPageLoaded(true)} />
        )}
        {(isVideo || isPageLoaded) && (
          <View style={styles.panel}>
            {isVideo && (
              <View style={styles.about}>
                <AppText
                  type={TextType.LBOLD}
                  accessibilityRole="header"
                  headingLevel={1}
                  style={styles.name}
                >
                  {artifact.name}
                </AppText>
                {artifact.description !== '' && (
                  <ViewMoreText numberOfLines={3} isHtml={AppHelper.isRichText(artifact.description)}>
                    {artifact.description}
                  </ViewMoreText>
                )}
              </View>
            )}
            <ArtifactSkillsAndTagView skills={artifact.skills} />
            <RelatedArtifactsView
              artifact={artifact}
              navigation={navigation}
              defaultArtifactCount={RELATED_COUNT}
            />
            <ArtifactAverageRatingView artifactId={artifact.moduleId} navigation={navigation} />
          </View>
        )}
      </ScrollView>
      {tracker && (
        <ArtifactActionsView
          artifact={artifact}
          analyticsTracker={tracker}
          isAnalyticsCreated={isReported}
          isArtifactCompleted={isDone || isComplete}
          canShowDoneButton={video.isWatched}
          disabledMarkAsDone={isRestricted}
          isScrolling={isScrolling}
          onShare={() => {
            askAgain();
            shareSheet.current?.open();
          }}
          onInterrupt={setInterrupted}
          onArtifactCompletionStatusChange={onCompletion}
          onFinish={props.onFinish}
          navigation={navigation}
        />
      )}
      {isPodcast && (
        <>
          <ArtifactAudioPlayer
            ref={podcast}
            artifact={artifact}
            onChangeState={(state) =>
              state === 'playing' ? tracker?.resumeTracking() : tracker?.pauseTracking()
            }
          />
          <ColorBelowPage color={Theme.AUDIO_PLAYER_BACKGROUND} />
        </>
      )}
      {ApplicationSettingsHelper.enableShareUrl && (
        <AppShareView
          forwardedRef={shareSheet}
          navigation={navigation}
          shareConfig={{ postContent, metaData: { ...metaData, actionUrl: sharableLink } }}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  restricted: { minHeight: 220, marginVertical: 16 },
  about: { gap: 6, paddingHorizontal: 16 },
  name: { color: Theme.TEXTCOLOR },
  panel: { gap: 20, paddingTop: 20, borderTopWidth: 10, borderColor: Theme.BORDER2 },
});
