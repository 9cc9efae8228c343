import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import type { PickedFile } from '../../platform/pickers';
import { useLatest } from '../../ui/useLatest';
import { useRestartConfirmation } from '../../ui/useLeaveConfirmation';
import { type CompletedUpload, completeUpload } from './requests';
import { uploadInChunks } from './uploadInChunks';
import { uploadNames } from './uploadNames';

export interface UploadProps {
  /** The picked file. After the upload, this same object gets the final `fileName` and `type`. */
  fileResponse?: Partial<PickedFile> | null;
  /** Called with the server's answer. If it rejects, the user sees an error and can try again. */
  onUploadComplete?: (reply: CompletedUpload) => void | Promise<void>;
  /**
   * Called when the user cancels, and when a profile picture fails to upload. After any other failure the
   * panel stays open, because the file may exist nowhere else.
   */
  onUploadCancel?: () => void;
  /**
   * Called if the server has taken the file although the user has cancelled the upload. Needed where the server adds
   * it to something by itself.
   */
  onLateUpload?: (reply: CompletedUpload) => void;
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

/** The upload of one file: a new one each time `isOpen` turns true, cancelled when that turns false. */
export function useUpload(props: UploadProps, isOpen = true) {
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
  const cancelled = useRef(new WeakSet<AbortController>());
  /** The server's answer, once it has the file. If `onUploadComplete` fails, a retry starts there. */
  const uploaded = useRef<CompletedUpload | null>(null);
  const latest = useLatest(props);

  const stop = () => {
    if (running.current) cancelled.current.add(running.current);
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
    const { fileUpload } = CurrentLanguage.Language;
    const { Theme } = CurrentTheme;
    setProgress({ sent: 0, total: 0 });
    let reply = uploaded.current;
    try {
      reply ??= await send(own.signal, (sent, total) => {
        if (isCurrent()) setProgress({ sent, total });
      });
      if (reply && cancelled.current.has(own)) latest.current.onLateUpload?.(reply);
      if (!isCurrent() || !reply) return;
      uploaded.current = reply;
      setDone(true);
      await latest.current.onUploadComplete?.(reply);
    } catch {
      // A cancelled upload needs no error message. But if the server already had the file, the user relies on
      // it, even with the panel closed.
      if (!isCurrent() && !reply) return;
      if (isCurrent() && isProfilePicture) stop();
      else if (isCurrent()) {
        running.current = null;
        setProgress(null);
        setDone(false);
      }
      showText(fileUpload.errorUploadingFile, Theme.ALERT, 500);
      return;
    }
    if (!props.isFromEvaluation && !isProfilePicture) {
      showText(fileUpload.fileUploadedSuccessfully, Theme.SUCCESS, 800);
    }
  };

  useRestartConfirmation(isOpen && Boolean(file.uri) && !isDone);
  const begin = useEffectEvent(() => {
    if (isProfilePicture) void start();
  });
  useEffect(() => {
    if (!isOpen) return;
    begin();
    return () => {
      running.current?.abort();
      running.current = null;
      uploaded.current = null;
      setProgress(null);
      setDone(false);
    };
  }, [isOpen]);

  return { file, names, isProfilePicture, progress, isDone, start, stop };
}
