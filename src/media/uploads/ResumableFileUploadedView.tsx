import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import type { PickedFile } from '../../platform/pickers';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { useBottomBar } from '../../ui/bottomBars';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { useInsets } from '../../ui/useInsets';
import { useLatest } from '../../ui/useLatest';
import { useRestartConfirmation } from '../../ui/useLeaveConfirmation';
import { type CompletedUpload, completeUpload } from './requests';
import { UploadProgress } from './UploadProgress';
import { uploadInChunks } from './uploadInChunks';
import { uploadNames } from './uploadNames';

export interface ResumableFileUploadedViewProps {
  /** The picked file. After the upload, this same object gets the final `fileName` and `type`. */
  fileResponse?: Partial<PickedFile> | null;
  /** Called with the server's answer. If it rejects, the user sees an error and can try again. */
  onUploadComplete?: (reply: CompletedUpload) => void | Promise<void>;
  /**
   * Called when the user cancels, and when a profile picture fails to upload. After any other failure the
   * panel stays open, because the file may exist nowhere else.
   */
  onUploadCancel?: () => void;
  /** Sends videos to the video service instead of the file service. */
  useVideoService?: boolean;
  contextId?: number | string;
  attachmentId?: number | string;
  contextType?: number | string;
  /** Shows no notice after a successful upload. */
  isFromEvaluation?: boolean;
  /** If set, the file is a profile picture, and its upload starts without a press. */
  onImagePick?: unknown;
}

const showText = (text: string, backgroundColor: string, delay: number) =>
  setTimeout(() => showSnackbar({ text, duration: SNACKBAR_DURATION, backgroundColor }), delay);

/** The panel that uploads one file: it asks, shows the progress and can be cancelled. */
export function ResumableFileUploadedView(props: ResumableFileUploadedViewProps) {
  const {
    contextId = 0,
    attachmentId = 0,
    contextType = String(FileProcessing.FileContextTypes.FILE_ATTACHMENT),
  } = props;
  const file = props.fileResponse ?? {};
  const isProfilePicture = Boolean(props.onImagePick);
  const names = uploadNames(file, isProfilePicture);
  const [progress, setProgress] = useState<{ sent: number; total: number } | null>(null);
  const [isDone, setDone] = useState(false);
  const running = useRef<AbortController | null>(null);
  /** The server's answer, once it has the file. If `onUploadComplete` fails, a retry starts there. */
  const uploaded = useRef<CompletedUpload | null>(null);
  const latest = useLatest(props);

  const texts = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;

  const stop = () => {
    running.current?.abort();
    running.current = null;
    setProgress(null);
    latest.current.onUploadCancel?.();
  };

  const send = async (signal: AbortSignal, onProgress: (sent: number, total: number) => void) => {
    const { uri = '' } = file;
    const useVideoService = Boolean(props.useVideoService) && names.isVideo;
    const { fileName, formName } = names;
    const mimeType = file.type || AppHelper.getFileMimeType(uri) || AppHelper.getFileMimeType(names.fileName);
    const sent = await uploadInChunks({
      uri,
      fileName,
      formName,
      mimeType,
      useVideoService,
      isProfilePicture,
      onProgress,
      signal,
    });
    if (signal.aborted) return null;
    const reply = await completeUpload({ ...sent, contextId, attachmentId, contextType });
    // Callers read the new name and type from `file`. Set them only after the upload, because a retry needs
    // the old name.
    Object.assign(file, { fileName, type: mimeType });
    return reply;
  };

  const start = async () => {
    if (running.current) return;
    const own = new AbortController();
    running.current = own;
    const isCurrent = () => running.current === own;
    setProgress({ sent: 0, total: 0 });
    try {
      const reply =
        uploaded.current ??
        (await send(own.signal, (sent, total) => {
          if (isCurrent()) setProgress({ sent, total });
        }));
      if (!isCurrent() || !reply) return;
      uploaded.current = reply;
      setDone(true);
      await latest.current.onUploadComplete?.(reply);
    } catch {
      // A cancelled upload needs no error message. But if the server already had the file, the user relies on
      // it, even with the panel closed.
      if (!isCurrent() && !uploaded.current) return;
      if (isProfilePicture) stop();
      else {
        running.current = null;
        setProgress(null);
        setDone(false);
      }
      showText(texts.fileUpload.errorUploadingFile, Theme.ALERT, 500);
      return;
    }
    if (!props.isFromEvaluation && !isProfilePicture) {
      showText(texts.fileUpload.fileUploadedSuccessfully, Theme.SUCCESS, 800);
    }
  };

  useRestartConfirmation(Boolean(file.uri) && !isDone);
  const begin = useEffectEvent(() => {
    if (isProfilePicture) void start();
  });
  useEffect(() => {
    begin();
    return () => {
      running.current?.abort();
      running.current = null;
    };
  }, []);

  const { bottom } = useInsets();
  // The notice of a failure asks to try again: it must not cover the button for that.
  const bar = useBottomBar(true, true);
  const panel = [styles.panel, { paddingBottom: bottom || 20 }];
  if (isProfilePicture) {
    return (
      <View style={panel}>
        <LoadingMask size={IndicatorSize.SMALL} style={styles.waiting} />
      </View>
    );
  }
  const { sent = 0, total = 0 } = progress ?? {};
  return (
    <View {...bar} style={panel}>
      <AppText type={TextType.MSEMIBOLD} accessibilityRole="header">
        {texts.fileUpload.areYouSure}
      </AppText>
      <UploadProgress
        fileName={names.fileName}
        extension={names.extension}
        progress={progress ? sent / (total || 1) : undefined}
        note={
          progress ? [sent, total].map((size) => SimpleFileHelper.formatBytes(size)).join(' / ') : undefined
        }
      />
      <View style={styles.buttons}>
        <AppButton
          buttonNeutral
          title={texts.module.cancelText}
          disabled={isDone}
          onPress={stop}
          containerStyle={styles.cancel}
          textStyle={styles.cancelLabel}
        />
        {/* During the upload the button is only invisible. If it were removed, "Cancel" would move into its place, under the finger of somebody who presses twice. */}
        <View aria-hidden={progress !== null} style={progress && styles.gone}>
          <AppButton
            buttonNeutral
            title={texts.fileUpload.uploadText}
            disabled={!file.uri || progress !== null}
            onPress={start}
            containerStyle={styles.upload}
          />
        </View>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const flat = { elevation: 0, shadowOpacity: 0 };

const styles = AppStyleSheet.create({
  panel: { alignSelf: 'center', width: '100%', maxWidth: 500, padding: 20, gap: 16 },
  waiting: { flex: 0, paddingVertical: 40, backgroundColor: 'transparent' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
  cancel: { ...flat, borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: 'transparent' },
  cancelLabel: { color: Theme.PRIMARYCOLOR },
  upload: { ...flat, backgroundColor: Theme.PRIMARYCOLOR },
  gone: { opacity: 0 },
});
