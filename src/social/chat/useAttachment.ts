import { useEffect, useState } from 'react';
import { logFailure } from '../../models/logFailure';
import { useIsMounted } from '../../ui/useIsMounted';
import { downloadAttachment, findAttachment, knownAttachment } from './attachmentFiles';
import type { MessageRow } from './messageRows';

/** Where a message's file is shown from, once it is on the device, and the way to get it there. */
export function useAttachment(message: MessageRow) {
  const { conversationId, messageKey, imageUrl } = message;
  const [shownUrl, setShownUrl] = useState(() => knownAttachment(message));
  /** -1 while nothing is fetched. */
  const [downloadProgress, setDownloadProgress] = useState(-1);
  const isMounted = useIsMounted();

  useEffect(() => {
    if (!imageUrl || shownUrl) return;
    let isOver = false;
    findAttachment({ conversationId, messageKey }).then(
      (url) => !isOver && setShownUrl(url),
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
      if (isMounted.current) setShownUrl(url);
    } catch (error) {
      logFailure('ChatMessageItem', error);
    } finally {
      if (isMounted.current) setDownloadProgress(-1);
    }
  };
  return { shownUrl, downloadProgress, fetchFile: () => void fetchFile() };
}
