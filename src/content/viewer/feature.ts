import { idByKey } from '../../shell/navigation/idByKey';
import type { Feature } from '../../shell/registry';
import { artifactHeader, ratingHeader } from './headers';

export const contentViewer: Feature = {
  screens: {
    ARTIFACT_VIEW: { header: artifactHeader, getId: idByKey },
    ARTIFACT_RATE_AND_COMMENT_VIEW: { header: ratingHeader },
  },
};
