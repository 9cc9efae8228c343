import { screenBack } from '../shell/navigation/headers/backRules';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import type { AttachmentViewParams } from './viewers/AttachmentView';

declare module '../shell/routes' {
  interface Routes {
    ATTACHMENT_VIEW: AttachmentViewParams;
    FULLSCREEN_VIDEO_VIEW: { url: string; title?: string };
    PDF_VIEWER: { url: string; title?: string };
  }
}

/** The screens that show files, videos and PDF documents for every other feature. */
export const media: Feature = {
  screens: {
    ATTACHMENT_VIEW: {
      load: async () => (await import('./viewers/AttachmentView')).AttachmentView,
      header: stackHeader({
        back: screenBack('handleBack'),
        headerTransparent: true,
        headerStyle: { backgroundColor: 'transparent' },
      }),
    },
    FULLSCREEN_VIDEO_VIEW: {
      load: async () => (await import('./players/FullScreenVideoView')).FullScreenVideoView,
      header: stackHeader({ titleParam: 'title' }),
    },
    PDF_VIEWER: {
      load: async () => (await import('./viewers/PdfViewer')).PdfViewer,
      header: stackHeader({ titleParam: 'title' }),
    },
  },
  gallery: async () => (await import('./gallerySection')).fileControls,
};
