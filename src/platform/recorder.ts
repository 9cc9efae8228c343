import { Platform } from 'react-native';
import { beginSound, setAudioMode } from './audioMode';
import { toPath } from './filePaths';
import { files } from './files';
import { keepAwake } from './keepAwake';

export interface AudioRecording {
  /** Ends the recording and gives the path of its file. */
  stop(): Promise<string>;
}

export interface RecordingOptions {
  /** Where the file goes, with its extension; AAC on phones. */
  path: string;
  /** Called a few times a second with the length so far, in milliseconds. */
  onProgress?: (position: number) => void;
}

const voice = { extension: '.aac', sampleRate: 44100, numberOfChannels: 1, bitRate: 64000 };

const AAC_IN_MP4 = 'audio/mp4;codecs=mp4a.40.2';

const platformOptions = Platform.select<object>({
  android: { outputFormat: 'aac_adts', audioEncoder: 'aac', audioSource: 'mic' },
  ios: { outputFormat: 'aac ', audioQuality: 0x20 },
  default: {
    bitsPerSecond: 64000,
    // Left to itself, the package asks for WebM, which iPhones can't play.
    get mimeType() {
      return globalThis.MediaRecorder?.isTypeSupported(AAC_IN_MP4) ? AAC_IN_MP4 : undefined;
    },
  },
});

let recordings = 0;
let started = 0;

/** True from before the microphone is prepared until its file is closed. */
export const isRecording = () => recordings > 0;

/** Rejects if the microphone can't be used. */
export async function startRecording({ path, onProgress }: RecordingOptions): Promise<AudioRecording> {
  const { AudioModule, requestRecordingPermissionsAsync } = await import('expo-audio');
  if (!(await requestRecordingPermissionsAsync()).granted) {
    throw new Error('No permission to use the microphone');
  }
  recordings += 1;
  const tag = `recording ${++started}`;
  let isOn: Promise<void> | undefined;
  let endSound: (() => void) | undefined;
  // Ends the recording mode; otherwise, iOS would keep playing sounds through the earpiece. If another
  // recording has begun since, the mode stays: the change would stop that recording. Nothing is lost if iOS
  // refuses the change, as during a phone call.
  const endMode = async () => {
    recordings -= 1;
    endSound?.();
    // Browsers can't take back a wake lock before they have granted it.
    void isOn?.then(() => keepAwake.off(tag));
    if (isRecording()) return;
    await setAudioMode({ allowsRecording: false, playsInSilentMode: true }).catch(() => undefined);
  };
  // In browsers, the package's recorder class has another name.
  const { AudioRecorderWeb } = AudioModule as unknown as {
    AudioRecorderWeb?: typeof AudioModule.AudioRecorder;
  };
  let recorder: InstanceType<typeof AudioModule.AudioRecorder>;
  try {
    await setAudioMode({ allowsRecording: true, playsInSilentMode: true });
    endSound = await beginSound();
    recorder = new (AudioRecorderWeb ?? AudioModule.AudioRecorder)({ ...voice, ...platformOptions });
    await recorder.prepareToRecordAsync();
    recorder.record();
    // Once the screen turns itself off, phones record nothing until somebody turns it on again.
    isOn = keepAwake.on(tag);
  } catch (error) {
    await endMode();
    throw error;
  }
  const timer = setInterval(() => onProgress?.(recorder.getStatus().durationMillis), 250);

  return {
    stop: async () => {
      clearInterval(timer);
      try {
        await recorder.stop();
      } finally {
        await endMode();
      }
      if (!recorder.uri) throw new Error('The recording gave no file');
      await files.copy(recorder.uri, path);
      if (!recorder.uri.startsWith('blob:')) await files.delete(recorder.uri);
      return toPath(path);
    },
  };
}
