import { onBackgroundMessage } from '../../platform/backgroundPush';

/** Shows messages that the system does not show itself. Opens nothing, because nobody has tapped yet. */
export const listenInBackground = () =>
  onBackgroundMessage(async (message) => {
    const { dataMessageWithImages } = await import('./noticeDisplay');
    await dataMessageWithImages(message);
  });
