import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { VideoView, type VideoViewHandle } from '../../media/players/VideoView';
import type { Activity } from '../../models/activity/Activity';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { ScrollView } from '../../ui/lists/ScrollView';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer, type AnimationPlayerHandle } from '../../ui/pictures/AnimationPlayer';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { ActivityRowItem } from '../list/ActivityRowItem';

export interface ThemesCompletionParams {
  isModuleCompleted?: boolean;
  hasNextActivity?: boolean;
  canLearnerAccessNextActivity?: boolean;
  videoUrl?: string;
  nextActivity?: Activity;
  swiperViewIndex?: number;
  /** This was the last activity, so there is no next one to offer. */
  canShowDoneButton?: boolean;
  onNavigateToNextActivity?: () => void;
}

/** How long the screen stays when there is no video, in seconds. */
const WITHOUT_VIDEO = 3;
const LANDSCAPE_MARGIN = 50;

/** Celebrates a completed activity with a video of the module's theme. Then the next activity opens. */
export function ActivityThemesCompletionView({ route }: ScreenProps<'ACTIVITY_THEMES_COMPLETION_VIEW'>) {
  const params: ThemesCompletionParams = route.params ?? {};
  const { nextActivity, hasNextActivity = false, canLearnerAccessNextActivity = false } = params;
  const { width, height } = useWindowDimensions();
  const insets = useInsets();
  const video = useRef<VideoViewHandle>(null);
  const confetti = useRef<AnimationPlayerHandle>(null);
  const [seconds, setSeconds] = useState(-1);
  const [hasFailed, setHasFailed] = useState(!params.videoUrl);
  const hasLeft = useRef(false);
  const duration = Math.ceil(Math.max(hasFailed ? WITHOUT_VIDEO : seconds, 0)) * 1000;

  const goOn = () => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    video.current?.stopPlaying();
    params.onNavigateToNextActivity?.();
  };
  const celebrate = (length: number) => {
    setSeconds(length);
    confetti.current?.play();
  };
  const fail = () => {
    setHasFailed(true);
    confetti.current?.play();
  };

  const { activity, module } = CurrentLanguage.Language;
  const side = width > height ? height - LANDSCAPE_MARGIN : width;
  return (
    <View style={styles.screen}>
      <ScrollView
        contentContainerStyle={[
          styles.content,
          { minHeight: height, paddingTop: insets.top + 16, paddingBottom: insets.bottom + 16 },
        ]}
      >
        <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.congratulations}>
          {activity.congratulationsText}
        </AppText>
        <AppText type={TextType.MBOLD} style={styles.text}>
          {params.isModuleCompleted
            ? fillTerms(module.youCompletedTheModule)
            : module.youCompletedTheActivity}
        </AppText>
        {!hasFailed && (
          <View style={[styles.video, { width: side, height: side }]}>
            <VideoView
              ref={video}
              url={params.videoUrl ?? ''}
              autoPlay
              disabled
              hideControls
              onLoad={(event) => celebrate(event.duration)}
              onEnd={goOn}
              onError={fail}
            />
          </View>
        )}
        {!params.canShowDoneButton && nextActivity && (
          <Touchable rippleInForeground onPress={goOn} testID="next-activity" style={styles.row}>
            <ActivityRowItem
              activity={nextActivity}
              swiperViewIndex={params.swiperViewIndex ?? 0}
              isFromCompletionScreen
              canTriggerLoadAnimation={duration > 0 && hasNextActivity && canLearnerAccessNextActivity}
              canLearnerAccessActivity={canLearnerAccessNextActivity}
              animationDuration={duration}
              isCompleted={false}
              isInProgress={false}
            />
          </Touchable>
        )}
      </ScrollView>
      <AnimationPlayer
        ref={confetti}
        source={AnimationFiles.ConfettiAnimation}
        autoPlay={hasFailed}
        duration={duration}
        fit="cover"
        // The next activity opens when the video ends or, without a video, when the confetti does.
        onAnimationFinish={hasFailed ? goOn : undefined}
        style={styles.confetti}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  content: { alignItems: 'center', justifyContent: 'center' },
  congratulations: { textAlign: 'center', color: Theme.PRIMARYCOLOR },
  text: { marginTop: 10, paddingHorizontal: 15, textAlign: 'center', color: Theme.TEXTCOLOR },
  video: { marginTop: 30, overflow: 'hidden' },
  row: { alignSelf: 'stretch', marginTop: 30, marginHorizontal: 15, borderRadius: 10 },
  confetti: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
