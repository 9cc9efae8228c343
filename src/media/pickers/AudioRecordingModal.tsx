import { memo, type Ref, useEffect, useRef, useState } from 'react';
import { Easing, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Utilities } from '../../core/utilities/Utilities';
import { files } from '../../platform/files';
import { type AudioRecording, startRecording } from '../../platform/recorder';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { useBottomBar } from '../../ui/bottomBars';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxesStay } from '../../ui/dialogs/BoxesStay';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { AppImage } from '../../ui/pictures/AppImage';
import { FileErrorTypes } from '../FileErrorTypes';
import type { FileStatus } from './pickFile';

interface AudioRecordingModalProps {
  /** Opens the sheet. The owner removes this component after the first `onFileStatusChange`. */
  forwardedRef: Ref<ModalBoxHandle>;
  audioPath: string;
  onFileStatusChange: (status: Omit<FileStatus, 'id'>) => void;
}

const customReason = FileErrorTypes.PICKERERROR;

const discard = (recording: Promise<AudioRecording>) =>
  recording
    .then((started) => started.stop())
    .then(files.delete)
    .catch(() => undefined);

/** A sheet that records one sound. Only its buttons close it, not a swipe or a tap beside it. */
export const AudioRecordingModal = memo(function AudioRecordingModal(props: AudioRecordingModalProps) {
  const { forwardedRef, audioPath, onFileStatusChange } = props;
  const [position, setPosition] = useState(0);
  const [isRecording, setRecording] = useState(false);
  const [isEnding, setEnding] = useState(false);
  // Set from the first press on "Start": the microphone may need a moment, or wait for the user's permission.
  const recording = useRef<Promise<AudioRecording> | null>(null);

  const take = () => {
    const taken = recording.current;
    recording.current = null;
    return taken;
  };
  useEffect(
    () => () => {
      if (recording.current) void discard(recording.current);
    },
    [],
  );

  const fail = (error: unknown) => onFileStatusChange({ error, response: null, customReason });

  const start = () => {
    setRecording(true);
    const own = startRecording({
      path: audioPath,
      onProgress: (milliseconds) => setPosition(Math.floor(milliseconds)),
    });
    recording.current = own;
    own.catch((error) => {
      if (recording.current !== own) return;
      recording.current = null;
      setRecording(false);
      fail(error);
    });
  };

  const finish = async () => {
    const own = take();
    if (!own) return;
    setEnding(true);
    try {
      const uri = (await (await own).stop()) || audioPath;
      const fileName = SimpleFileHelper.getFileNameFromPath(uri);
      onFileStatusChange({ response: { uri, fileName, type: AppHelper.getFileMimeType(fileName) } });
    } catch (error) {
      fail(error);
    }
  };

  const cancel = () => {
    const own = take();
    if (own) void discard(own);
    onFileStatusChange({ error: true, customReason });
  };

  // The notice that an earlier file has arrived must not cover the time and the buttons.
  const bar = useBottomBar();
  const { Theme } = CurrentTheme;
  const { common, module } = CurrentLanguage.Language;
  return (
    // Once something is recorded, a tapped notification must not delete it.
    <BoxesStay value={position > 0}>
      <AppModalBox
        ref={forwardedRef}
        position="bottom"
        animationDuration={250}
        easing={Easing.elastic(0.5)}
        swipeToClose={false}
        backdropPressToClose={false}
        backdropColor={Theme.BLACK}
        backdropOpacity={0.2}
        // A notification can close the sheet while the microphone starts: recording would continue unseen.
        onClosed={() => !isEnding && cancel()}
        style={styles.box}
      >
        <View {...bar} style={styles.content}>
          <View style={styles.indicator}>
            {isRecording ? (
              <AnimationPlayer
                autoPlay
                loop
                source={AnimationFiles.RecordAnimation}
                style={styles.animation}
              />
            ) : (
              <View style={styles.badge}>
                <AppImage fontIcon source={ImageAssets.micSVG} size={30} tintColor={Theme.WHITE} />
              </View>
            )}
          </View>
          <AppText type={TextType.SEMIBOLD} accessibilityRole="timer" style={styles.counter}>
            {Utilities.formatToTimeString(position)}
          </AppText>
          <View style={styles.buttons}>
            <AppButton
              buttonNeutral
              title={module.cancelText}
              disabled={isEnding}
              onPress={cancel}
              containerStyle={[styles.button, styles.cancel]}
              textStyle={styles.cancelLabel}
            />
            <AppButton
              buttonNeutral
              title={isRecording ? common.doneText : common.start}
              disabled={isEnding}
              onPress={isRecording ? finish : start}
              containerStyle={[styles.button, styles.main]}
            />
          </View>
        </View>
      </AppModalBox>
    </BoxesStay>
  );
});

const { Theme } = CurrentTheme;

const flat = { elevation: 0, shadowOpacity: 0 };

const styles = AppStyleSheet.create({
  box: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 500,
    minHeight: 200,
    padding: 12,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  content: { alignItems: 'center', gap: 8 },
  indicator: { width: 100, height: 90, alignItems: 'center', justifyContent: 'center' },
  animation: { width: '100%', height: '100%' },
  badge: {
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.TEXTCOLORTWO,
  },
  counter: { color: Theme.TEXTCOLOR, fontVariant: ['tabular-nums'] },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { ...flat, minWidth: 100 },
  cancel: { backgroundColor: Theme.BACKGROUNDCOLOR },
  cancelLabel: { color: Theme.PRIMARYCOLOR },
  main: { backgroundColor: Theme.PRIMARYCOLOR },
});
