import type { ArtifactModule } from '../../models/module/ArtifactModule';
import { idByKey } from '../../shell/navigation/idByKey';
import type { Feature } from '../../shell/registry';
import type { ArtifactReviews } from './ArtifactsAPIHelper';
import { artifactHeader, ratingHeader } from './headers';

declare module '../../shell/routes' {
  interface Routes {
    ARTIFACT_VIEW: {
      /** The item, or as much of it as the calling screen knows. */
      artifact:
        | Partial<ArtifactModule>
        | {
            moduleId?: number | string;
            // For links to recommended items: where the recommendation was shown.
            viewSource?: string | null;
            categoryId?: string | null;
          };
      key?: string;
      clientSkillId?: number;
      /** One of `ArtifactModule.ViewSource`; by default "search". */
      viewSource?: string;
      isDeepLinking?: boolean;
      /** Reloads the calling screen's list when the viewer closes. */
      reloadSearch?: () => void;
      /** Opened from a flip card. Going back then calls `toSkillInfo`, which skips the cards. */
      isFromFlip?: boolean;
      toSkillInfo?: () => void;
      /** Set by the screen itself, for its header. */
      onBack?: () => void;
      enableRating?: boolean;
    };
    ARTIFACT_RATE_AND_COMMENT_VIEW: {
      moduleId?: number | string;
      /** The first page of reviews, if the calling screen has loaded it. */
      initialParams?: ArtifactReviews;
      defaultArtifactCount?: number;
    };
  }
}

/** The viewer for articles, videos and podcasts, and their reviews. */
export const contentViewer: Feature = {
  screens: {
    ARTIFACT_VIEW: {
      load: async () => (await import('./ArtifactView')).ArtifactView,
      header: artifactHeader,
      getId: idByKey,
    },
    ARTIFACT_RATE_AND_COMMENT_VIEW: {
      isColumn: true,
      load: async () => (await import('./ArtifactRateAndCommentView')).ArtifactRateAndCommentView,
      header: ratingHeader,
    },
  },
};
