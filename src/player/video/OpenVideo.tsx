import { useRef } from 'react';
import { View } from 'react-native';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { StreamQuality } from '../../media/players/streamQuality';
import { Activity } from '../../models/activity/Activity';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useIsOnline } from '../../ui/useIsOnline';
import { useLater } from '../../ui/useLater';
import { ActivityFooter } from '../frame/ActivityFooter';
import { ActivityHeader } from '../frame/ActivityHeader';
import { FastForwardInfo } from './FastForwardInfo';
import { type PlaybackSpeed, playbackSpeeds } from './playbackSpeeds';
import { TranslateCoachMark } from './TranslateCoachMark';
import { useCoachMark } from './useCoachMark';
import { useControls } from './useControls';
import { type OpenVideoProps, usePlayback } from './usePlayback';
import { useStreams } from './useStreams';
import { VideoPlayer } from './VideoPlayer';
import { VideoPlayerOptionsView } from './VideoPlayerOptionsView';

const INFO_DELAY = 400;

/** The learner's settings for watching. They stay when another language opens. */
export interface ViewingChoice {
  speed: PlaybackSpeed;
  quality: StreamQuality;
  /** Once the end was reached, the learner may get faster speeds to choose from. */
  hasSeenEnd: boolean;
}

/** Whether an element got its focus from the keyboard. Only browsers can tell. */
const isReachedByKey = (target: unknown) => (target as Partial<Element>).matches?.(':focus-visible') ?? false;

interface Props extends OpenVideoProps {
  choice: ViewingChoice;
  onChoose: (choice: Partial<ViewingChoice>) => void;
}

/** An open video. The header and footer show and hide together with its controls. */
export function OpenVideo({ choice, onChoose, ...props }: Props) {
  const { details, leaving, moduleId, isHostedModule } = props;
  const optionsSheet = useRef<ModalBoxHandle>(null);
  const info = useRef<ModalBoxHandle>(null);
  const later = useLater();
  const openInfo = () => {
    playback.holdForModal(true);
    info.current?.open();
  };
  const { playback, note, isComplete, footer } = usePlayback(props, {
    openInfoModal: openInfo,
    onEnded: () => onChoose({ hasSeenEnd: true }),
  });
  const { isVideoLoaded, isEnded, isError, isWatched } = playback.useOnly(
    'isVideoLoaded',
    'isEnded',
    'isError',
    'isWatched',
    'paused',
  );
  // Another screen, app or sound may have paused the video: people then need its play button.
  const isPaused = !playback.isPlaying && !playback.questionToShow;
  const controls = useControls(playback.isPlaying, isEnded || isPaused, isError);
  const hasLanguages = Boolean(props.onTranslate);
  const isCoachMarkShown = useCoachMark(hasLanguages);

  const [page] = details.convertedPagesInfo;
  const streams = useStreams(page?.pageUrl ?? '', isVideoLoaded);
  const isOnline = useIsOnline();
  const canShowDownload = details.isDownloadable && isOnline;
  const { enablePlaySpeedControl, ShouldAllowFasterVideoPlaybackSpeedsAfterCompletion: isFasterAllowed } =
    ApplicationSettingsHelper;
  const hasOptions = canShowDownload || streams.canShowAdaptiveStreamingControls || enablePlaySpeedControl;

  const download = () => {
    const [fileUrl] = String(page?.previewUrl ?? '').split('&');
    void Activity.downloadActivity(details.activityId, fileUrl, isHostedModule, moduleId);
  };
  const showInfo = () => {
    optionsSheet.current?.close();
    // Phones can't open a box until the one before has closed.
    later(openInfo, INFO_DELAY);
  };

  const canGoOn = props.canAccessNextActivityWithRespectToRigidFlow || props.canShowFooterNavigation;
  return (
    <View
      // Keep the controls visible while the keyboard's focus is on one of them.
      onFocus={({ target }) => controls.hold(isReachedByKey(target))}
      onBlur={() => controls.hold(false)}
      style={styles.screen}
    >
      {isCoachMarkShown === false && (
        <VideoPlayer
          playback={playback}
          activityDetails={details}
          selectedPlaybackSpeed={choice.speed}
          selectedVideoQuality={choice.quality}
          controls={controls}
        />
      )}
      <ActivityHeader
        activityName={details.activityName || props.activityName}
        show={controls.isShown}
        onBack={() => leaving.leave(props.onBack)}
        canShowOptions={hasOptions}
        onOptions={() => optionsSheet.current?.open()}
        canShowTranslate={hasLanguages}
        onTranslate={props.onTranslate}
        activeLanguage={props.language}
      />
      <ActivityFooter
        {...footer}
        show={canGoOn && controls.isShown}
        shouldEnableCompleteButton={isComplete || isWatched}
        onPressInfoIcon={() => note.open()}
        infoIconTintColor={CurrentTheme.Theme.WHITE}
      />
      {isCoachMarkShown && <TranslateCoachMark isBesideOptions={hasOptions} />}
      <VideoPlayerOptionsView
        forwardedRef={optionsSheet}
        {...streams}
        availablePlayBackSpeeds={playbackSpeeds(isFasterAllowed && (details.isComplete || choice.hasSeenEnd))}
        canShowPlaybackSpeedControls={enablePlaySpeedControl}
        canShowDownload={canShowDownload}
        canShowInfo={details.isMandatory || details.interactiveQuestions.length > 0}
        selectedPlaybackSpeed={choice.speed}
        selectedVideoQuality={choice.quality}
        onChangePlaybackSpeed={(speed) => onChoose({ speed })}
        onChangeVideoQuality={(quality) => onChoose({ quality })}
        onPressDownload={download}
        onPressInfo={showInfo}
      />
      <FastForwardInfo
        forwardedRef={info}
        isMandatory={details.isMandatory}
        isAudio={playback.isAudio}
        onClosed={() => playback.holdForModal(false)}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: CurrentTheme.Theme.BLACK },
});
