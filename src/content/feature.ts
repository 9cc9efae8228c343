import { stackHeader } from '../shell/navigation/headers/stackHeader';
import { idByKey } from '../shell/navigation/idByKey';
import type { Feature } from '../shell/registry';
import { artifactHeader, ratingHeader } from './headers';

export const content: Feature = {
  screens: {
    ARTIFACT_VIEW: { header: artifactHeader, getId: idByKey },
    ARTIFACT_RATE_AND_COMMENT_VIEW: { header: ratingHeader },
    CONTENT_COLLECTION_DETAIL: { header: stackHeader({ titleParam: 'headerTitle' }) },
    CREATOR_SPOTLIGHT: {
      header: stackHeader({
        titleParam: 'headerTitle',
        text: ({ creatorEconomy }) => creatorEconomy.creatorSpotlight,
      }),
    },
  },
};
