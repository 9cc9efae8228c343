import { onBackgroundMessage } from '../../platform/backgroundPush';

/** Shows messages that the system does not show itself. Nothing is opened: nobody has tapped yet. */
export const listenInBackground = () =>
  onBackgroundMessage(async (message) => {
    const { dataMessageWithImages } = await import('./noticeDisplay');
    await dataMessageWithImages(message);
  });
