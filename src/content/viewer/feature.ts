import type { ArtifactModule } from '../../models/module/ArtifactModule';
import { idByKey } from '../../shell/navigation/idByKey';
import type { Feature } from '../../shell/registry';
import { artifactHeader, ratingHeader } from './headers';

declare module '../../shell/routes' {
  interface Routes {
    ARTIFACT_VIEW: {
      /** The item itself, or as much of it as its opener knows. */
      artifact: Partial<ArtifactModule> | { moduleId?: number | string; [field: string]: any };
      key?: string;
      clientSkillId?: number;
      viewSource?: string;
      reloadSearch?: () => void;
    };
  }
}

export const contentViewer: Feature = {
  screens: {
    ARTIFACT_VIEW: { header: artifactHeader, getId: idByKey },
    ARTIFACT_RATE_AND_COMMENT_VIEW: { header: ratingHeader },
  },
};
