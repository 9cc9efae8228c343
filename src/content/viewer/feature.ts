import type { ArtifactModule } from '../../models/module/ArtifactModule';
import { idByKey } from '../../shell/navigation/idByKey';
import type { Feature } from '../../shell/registry';
import type { ArtifactReviews } from './ArtifactsAPIHelper';
import { artifactHeader, ratingHeader } from './headers';

declare module '../../shell/routes' {
  interface Routes {
    ARTIFACT_VIEW: {
      /** The item itself, or as much of it as its opener knows. */
      artifact:
        | Partial<ArtifactModule>
        | {
            moduleId?: number | string;
            // Where a recommendation stood whose link was followed.
            viewSource?: string | null;
            categoryId?: string | null;
          };
      key?: string;
      clientSkillId?: number;
      /** One of `ArtifactModule.ViewSource`; "search" without it. */
      viewSource?: string;
      isDeepLinking?: boolean;
      /** Lets the list behind it load again. */
      reloadSearch?: () => void;
      /** From a flip card, which has its own way back. */
      isFromFlip?: boolean;
      toSkillInfo?: () => void;
      /** Set by the screen for its header. */
      onBack?: () => void;
      enableRating?: boolean;
    };
    ARTIFACT_RATE_AND_COMMENT_VIEW: {
      moduleId?: number | string;
      /** The first page, where the opener has it. */
      initialParams?: ArtifactReviews;
      defaultArtifactCount?: number;
    };
  }
}

/** An article, film or podcast, and its rating. */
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
