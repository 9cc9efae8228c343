import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { parseJson } from '../../../core/lib/parseJson';
import { showAlert } from '../../../core/notices';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { YoutubePlayerView } from '../../../media/players/YoutubePlayerView';
import { network } from '../../../platform/network';
import { AppButton } from '../../../ui/AppButton';
import { AppText } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { Touchable } from '../../../ui/Touchable';
import { useInsets } from '../../../ui/useInsets';
import { useInView } from '../../../ui/useInView';
import { useLatest } from '../../../ui/useLatest';
import { FOOTER_ROOM } from '../../activityLayout';
import { ActivityFooter } from '../../frame/ActivityFooter';
import { ActivityHeader, HEADER_HEIGHT } from '../../frame/ActivityHeader';
import { useWatching, type YoutubeProps } from './useWatching';

const HINT_STAYS = 5000;

function useLostConnection(onLost: () => void) {
  const latest = useLatest(onLost);
  useEffect(() => {
    let wasConnected = false;
    return network.subscribe(({ isConnected }) => {
      if (wasConnected && !isConnected) latest.current();
      wasConnected = isConnected;
    });
  }, []);
}

/** A YouTube video. The learner can complete it once enough of it was watched. */
export function YoutubeVideo(props: YoutubeProps) {
  const { details, leaving } = props;
  const { top, bottom } = useInsets();
  const { height } = useWindowDimensions();
  const isFooterShown = props.canAccessNextActivityWithRespectToRigidFlow || props.canShowFooterNavigation;
  const above = top + HEADER_HEIGHT;
  const below = bottom + (isFooterShown ? FOOTER_ROOM : 0);
  const isNew = props.isNewActivity && !details.cumulativeTimeSpent;
  const [isPlaying, setIsPlaying] = useState(!isNew);
  const [hint, setHint] = useState<'passing' | 'asked' | null>(isNew ? null : 'passing');
  const redirectNote = useRef<ModalBoxHandle>(null);

  useEffect(() => {
    const timer = setTimeout(() => setHint((shown) => (shown === 'passing' ? null : shown)), HINT_STAYS);
    return () => clearTimeout(timer);
  }, []);

  const interrupt = () => {
    video.isInterrupted.current = true;
    setIsPlaying(false);
  };
  const goOn = () => {
    video.isInterrupted.current = false;
    setIsPlaying(true);
  };
  const showInfo = () => {
    interrupt();
    props.infoIconModalRef.current?.open(goOn);
  };
  const video = useWatching(props, { onStart: () => isNew && showInfo() });

  const isInView = useInView();
  const lastState = useRef('');
  const followVideo = (state: string) => {
    lastState.current = state;
    if (state === 'playing' && !video.isInterrupted.current) setIsPlaying(true);
    video.onChangeState(state);
  };
  // If the learner had paused the video, it must not start by itself when they come back to this screen.
  useEffect(() => {
    if (!isInView && ['paused', 'ended'].includes(lastState.current)) setIsPlaying(false);
  }, [isInView]);

  const { common, youtube } = CurrentLanguage.Language;
  useLostConnection(() => {
    setIsPlaying(false);
    showAlert({
      message: youtube.networkError,
      buttons: [{ text: common.okayText, onPress: () => leaving.leave(props.onBack) }],
    });
  });

  return (
    <View style={[styles.player, { paddingTop: above, paddingBottom: below }]}>
      <ActivityHeader
        activityName={props.activityName}
        show
        onBack={() => leaving.leave(props.onBack)}
        canShowTranslate={Boolean(props.onTranslate)}
        onTranslate={props.onTranslate}
        activeLanguage={props.language}
        canShowInfo={!video.isComplete}
        showTooltip={hint !== null}
        isTooltipPassing={hint === 'passing'}
        onClickInfo={() => setHint(hint ? null : 'asked')}
      />
      <View>
        <YoutubePlayerView
          videoId={String(parseJson(details.metaInformation)?.videoId ?? '')}
          playerRef={video.player}
          playVideo={isPlaying && isInView && !leaving.isLeaving}
          onChangeState={followVideo}
          onUnavailable={video.onUnavailable}
          room={height - above - below}
        />
        {/* Covers the link to the video's site in YouTube's player, and explains first that it leaves the app. */}
        <Touchable
          onPress={() => {
            interrupt();
            redirectNote.current?.open();
          }}
          accessibilityLabel={youtube.reDirectNote}
          testID="youtube-site"
          style={styles.site}
        />
      </View>
      <ActivityFooter
        {...video.footer}
        show={isFooterShown}
        shouldEnableCompleteButton={video.isComplete || video.isWatched}
        onPressInfoIcon={showInfo}
      />
      <AppModalBox
        ref={redirectNote}
        position="center"
        backdropColor={CurrentTheme.Theme.BLACK}
        onClosed={goOn}
        style={styles.note}
      >
        <AppText style={styles.noteText}>{youtube.reDirectNote}</AppText>
        <AppButton
          buttonNeutral
          title={common.okayText}
          onPress={() => redirectNote.current?.close()}
          testID="youtube-note-done"
        />
      </AppModalBox>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  player: { flex: 1, justifyContent: 'center', backgroundColor: Theme.BACKGROUNDCOLOR },
  site: { position: 'absolute', right: 10, bottom: 10, width: 100, height: 40 },
  note: { width: '85%', maxWidth: 400, gap: 20, padding: 20, borderRadius: 12, backgroundColor: Theme.WHITE },
  noteText: { textAlign: 'center', color: Theme.TEXTCOLOR },
});
