import { useEffect, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../core/showFailure';
import { logFailure } from '../../models/logFailure';
import { useIsMounted } from '../../ui/useIsMounted';
import { downloadAttachment, findAttachment, knownAttachment, pathOfAttachment } from './attachmentFiles';
import { UploadStatus } from './chatTypes';
import type { MessageRow } from './messageRows';
import { runningUploads } from './sendAttachment';

/** The display address of a message's file once it is on the device, and a function to download it. */
export function useAttachment(message: MessageRow) {
  const { conversationId, messageKey, imageUrl } = message;
  const [foundUrl, setFoundUrl] = useState('');
  // The sender's own file is on the device before its message has an `imageUrl`.
  const shownUrl = foundUrl || knownAttachment(message);
  /** In percent; -1 while nothing is downloaded. */
  const [downloadProgress, setDownloadProgress] = useState(-1);
  const isMounted = useIsMounted();

  useEffect(() => {
    if (!imageUrl || shownUrl) return;
    let isOver = false;
    findAttachment({ conversationId, messageKey }).then(
      (url) => !isOver && setFoundUrl(url),
      () => undefined,
    );
    return () => {
      isOver = true;
    };
  }, [conversationId, messageKey, imageUrl, shownUrl]);

  const fetchFile = async () => {
    setDownloadProgress(0);
    try {
      const url = await downloadAttachment(message, imageUrl, (percentage) => {
        if (isMounted.current) setDownloadProgress(percentage);
      });
      if (isMounted.current) setFoundUrl(url);
    } catch (error) {
      logFailure('ChatMessageItem', error);
      if (isMounted.current) showFailureBriefly(CurrentLanguage.Language.chat.alert.failedToLoadMedia);
    } finally {
      if (isMounted.current) setDownloadProgress(-1);
    }
  };
  return { shownUrl, downloadProgress, fetchFile: () => void fetchFile() };
}

/** "elsewhere": another device of the same person probably uploads the file. */
export type UploadState = 'running' | 'elsewhere' | 'failed' | 'canBeSentAgain';

/** The upload state of the user's own attachment; null once the others can see it. */
export function useUpload(message: MessageRow): UploadState | null {
  const { conversationId, messageKey, messageId, uploadStatus } = message;
  const isRunning = runningUploads.use().includes(messageId);
  const hasFailed = uploadStatus === UploadStatus.FAILED;
  const isUnsent = hasFailed || uploadStatus === UploadStatus.UPLOADING;
  const [hasFile, setHasFile] = useState(false);
  useEffect(() => {
    if (!isUnsent || isRunning) return;
    let isOver = false;
    pathOfAttachment({ conversationId, messageKey }).then(
      (path) => !isOver && setHasFile(path !== ''),
      () => undefined,
    );
    return () => {
      isOver = true;
    };
  }, [conversationId, messageKey, isUnsent, isRunning]);

  if (!isUnsent) return null;
  if (isRunning) return 'running';
  if (hasFile) return 'canBeSentAgain';
  return hasFailed ? 'failed' : 'elsewhere';
}
