import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { minuteClock } from '../core/dates/clockTexts';
import { newRecordingPath } from '../core/files/personalFolders';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { files } from '../platform/files';
import { type AudioRecording, type RecordingOptions, startRecording } from '../platform/recorder';
import { AnimatedView } from '../ui/AnimatedView';
import { AppText, TextType } from '../ui/AppText';
import { AnimationFiles } from '../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../ui/pictures/AnimationPlayer';
import { AppImage } from '../ui/pictures/AppImage';
import { useInView } from '../ui/useInView';
import { usePageWidth } from '../ui/usePageWidth';

export interface AudioRecordViewProps {
  isRecording: boolean;
  /** Called once, when the recording has ended; `send` says whether to send it. */
  stopRecording: (audioFile: string, send: boolean) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

const MAX_SECONDS = 30;

const discard = (path: string) => files.delete(path).catch(() => undefined);

/** Starts a recording whose `stop` can be called more than once: each call gives the same file. */
async function startNote(options: RecordingOptions): Promise<AudioRecording> {
  const { stop } = await startRecording(options);
  let note: Promise<string> | undefined;
  return {
    stop() {
      note ??= stop();
      return note;
    },
  };
}

/** Records one voice note as soon as it is on screen, and sends it by itself once `MAX_SECONDS` are over. */
export function AudioRecordView({ isRecording, stopRecording, containerStyle }: AudioRecordViewProps) {
  const [counter, setCounter] = useState(MAX_SECONDS);
  const [hasStarted, setHasStarted] = useState(false);
  const width = usePageWidth();
  const recording = useRef<Promise<AudioRecording> | null>(null);
  const [path] = useState(() => newRecordingPath());

  const fail = useEffectEvent(() => {
    showFailure(CurrentLanguage.Language.fileUpload.unableRecordAudio);
    void discard(path);
    stopRecording(path, false);
  });
  const finish = useEffectEvent(async (send: boolean) => {
    const own = recording.current;
    if (!own) return;
    recording.current = null;
    setHasStarted(false);
    try {
      const note = await (await own).stop();
      if (!send) void discard(note);
      stopRecording(note, send);
    } catch {
      fail();
    }
  });

  useEffect(() => {
    if (!isRecording) return;
    const own = startNote({
      path,
      // Count only what is recorded: a phone call that rings stops an iPhone's recording for a while.
      onProgress: (position) => setCounter(Math.max(0, MAX_SECONDS - Math.floor(position / 1000))),
    });
    recording.current = own;
    own.then(
      () => recording.current === own && setHasStarted(true),
      () => {
        if (recording.current !== own) return;
        recording.current = null;
        fail();
      },
    );
    return () => {
      if (recording.current !== own) return;
      recording.current = null;
      own
        .then((started) => started.stop())
        .then(discard)
        .catch(() => undefined);
    };
  }, [isRecording, path]);

  // Under another screen, nobody sees that the microphone is on: stop it, but keep the recording to be sent
  // or cancelled later.
  const isInView = useInView();
  useEffect(() => {
    if (isInView || !hasStarted) return;
    setHasStarted(false);
    recording.current?.then((started) => started.stop()).catch(() => undefined);
  }, [isInView, hasStarted]);

  useEffect(() => {
    if (counter === 0) void finish(true);
  }, [counter]);

  const { Theme } = CurrentTheme;
  const { common } = CurrentLanguage.Language;
  const barWidth = (width * 2) / 5;
  const time = minuteClock(counter);
  return (
    <AnimatedView
      animation={slideIn}
      duration={300}
      easing="ease-in-out"
      style={[styles.row, containerStyle]}
    >
      <AnimationPlayer
        key={String(hasStarted)}
        autoPlay={hasStarted}
        loop
        source={AnimationFiles.RecordAnimation}
        style={styles.animation}
      />
      <AppText type={TextType.SMEDIUM} accessibilityRole="timer" style={styles.counter}>
        {time}
      </AppText>
      <View style={[styles.bar, { width: barWidth }]}>
        <View style={[styles.done, { width: (barWidth * (MAX_SECONDS - counter)) / MAX_SECONDS }]} />
      </View>
      <View style={styles.buttons}>
        <AppImage
          fontIcon
          source={ImageAssets.wrongSVG}
          size={18}
          accessibilityLabel={common.cancelText}
          onPress={() => void finish(false)}
          containerStyle={styles.button}
        />
        <AppImage
          fontIcon
          directionSense
          source={ImageAssets.sendSVG}
          size={24}
          tintColor={Theme.PRIMARYCOLOR}
          accessibilityLabel={common.send}
          onPress={() => void finish(true)}
          containerStyle={styles.button}
        />
      </View>
    </AnimatedView>
  );
}

const slideIn = { 0: { transform: [{ translateX: 300 }] }, 1: { transform: [{ translateX: 0 }] } };

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  animation: { width: 60, height: 50 },
  counter: { fontVariant: ['tabular-nums'], marginEnd: 8 },
  bar: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: Theme.LIGHTGREY },
  done: { height: 4, backgroundColor: Theme.SUCCESS },
  buttons: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
