import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { LoadingMask } from '../../ui/LoadingMask';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { HEADER_HEIGHT } from '../frame/ActivityHeader';
import { VIDEO_ALL_CONTROLS } from './constants';
import type { VideoPlayback, VideoState } from './VideoPlayback';

interface PlaybackControlsViewProps {
  playback: VideoPlayback;
  isFullScreen: boolean;
  /** Left out, there is no full-screen button. */
  onFullScreenChange?: () => void;
  onAnyUserAction: () => void;
}

/** The icon and label of the middle button. */
function actionOf({ isError, isEnded }: Pick<VideoState, 'isError' | 'isEnded'>, isPlaying: boolean) {
  const { common, video } = CurrentLanguage.Language;
  if (isError) return { icon: ImageAssets.replaySVG, label: common.tryAgainText };
  if (isEnded) return { icon: ImageAssets.replaySVG, label: video.reWatchClip };
  return isPlaying
    ? { icon: ImageAssets.pauseSVG, label: video.pause }
    : { icon: ImageAssets.videoPlay, label: video.play };
}

/** The play and pause button in the middle, and the full-screen button at the side. */
export function PlaybackControlsView(props: PlaybackControlsViewProps) {
  const { playback, isFullScreen, onFullScreenChange, onAnyUserAction } = props;
  const state = playback.useOnly('isVideoLoaded', 'isBuffering', 'isEnded', 'isError', 'paused');
  const { top, bottom } = useInsets();
  const { paddingEnd } = useSidePadding();
  const { icon, label } = actionOf(state, playback.isPlaying);
  const { header, video } = CurrentLanguage.Language;
  const { WHITE } = CurrentTheme.Theme;
  return (
    <View style={styles.controls}>
      {state.isVideoLoaded && (
        <AppText type={TextType.SNORMAL} style={[styles.hint, { top: top + HEADER_HEIGHT + 16 }]}>
          {video.doubleTapHint}
        </AppText>
      )}
      {state.isBuffering ? (
        <LoadingMask color={WHITE} style={styles.spinner} />
      ) : (
        <Touchable
          noFeedback
          onPress={() => {
            onAnyUserAction();
            playback.onPlayPauseChange();
          }}
          accessibilityLabel={label}
          testID="video-play"
          style={styles.button}
        >
          <AppImage fontIcon renderOnlyIcon source={icon} size={34} tintColor={WHITE} />
        </Touchable>
      )}
      {onFullScreenChange && !playback.isAudio && (
        <Touchable
          borderLessRipple
          onPress={() => {
            onAnyUserAction();
            onFullScreenChange();
          }}
          accessibilityLabel={isFullScreen ? video.exitFullScreen : header.fullScreen}
          testID="video-full-screen"
          style={[styles.fullScreen, { bottom: bottom + 126, end: paddingEnd + 10 }]}
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={isFullScreen ? ImageAssets.minimizeScreen : ImageAssets.maximiseScreen}
            size={22}
            tintColor={WHITE}
          />
        </Touchable>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;
const { BUTTON_CONTAINER } = VIDEO_ALL_CONTROLS;

const styles = AppStyleSheet.create({
  controls: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  hint: {
    position: 'absolute',
    paddingHorizontal: 24,
    textAlign: 'center',
    color: Theme.WHITE,
    pointerEvents: 'none',
  },
  spinner: { flex: 0, backgroundColor: 'transparent' },
  button: {
    width: BUTTON_CONTAINER,
    height: BUTTON_CONTAINER,
    borderRadius: BUTTON_CONTAINER / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ColorHelper(Theme.BLACK).alpha(0.5).css(),
  },
  fullScreen: {
    position: 'absolute',
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
