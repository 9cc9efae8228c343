import { AppHelper } from '../../core/AppHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';

export const REVIEWS_PAGE = 10;

/** The first reviews of an item, with the learner's own if it is among them. All who ask share one load. */
export function useFirstReviews(artifactId: number | string) {
  const load = useLoad({
    key: ['artifactReviews', artifactId],
    load: () =>
      ArtifactsAPIHelper.getArtifactsRatingAndComments({
        moduleId: artifactId,
        skip: 0,
        defaultArtifactCount: REVIEWS_PAGE,
      }),
  });
  const { userId } = AppHelper.getAppUser();
  return { ...load, ownReview: load.data?.results?.find((review) => review.userId === userId) };
}
