import { ActivityTypes } from '../../core/activityTypes';
import type { Feature } from '../../shell/registry';

declare module '../../core/events/events' {
  interface Events {
    /**
     * Makes an open web link save the time spent on it. "updateAnalyticsUpdated:webView" follows when that is
     * done.
     */
    'updateAnalytics:webView': [message: object];
  }
}

/** Web links, packaged courses and YouTube videos. */
export const interactive: Feature = {
  players: {
    [ActivityTypes.WEBLINK]: {
      load: async () => (await import('./webLinks/WebLinkActivityView')).WebLinkActivityView,
    },
    [ActivityTypes.INTERACTIVE]: {
      load: async () => (await import('./packages/InteractiveActivityView')).InteractiveActivityView,
    },
    [ActivityTypes.YOUTUBE_VIDEO]: {
      load: async () => (await import('./youtube/YoutubeActivityView')).YoutubeActivityView,
    },
  },
};
