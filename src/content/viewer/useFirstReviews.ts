import { AppHelper } from '../../core/AppHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { type ArtifactReviews, ArtifactsAPIHelper } from './ArtifactsAPIHelper';

export const REVIEWS_PAGE = 10;

const loadFirstReviews = (artifactId: number | string) =>
  ArtifactsAPIHelper.getArtifactsRatingAndComments({
    moduleId: artifactId,
    skip: 0,
    defaultArtifactCount: REVIEWS_PAGE,
  });

export const findOwn = (reviews: ArtifactReviews | null | undefined) => {
  const { userId } = AppHelper.getAppUser();
  return reviews?.results?.find((review) => review.userId === userId);
};

/** Asks the server whether the learner has rated the item, without using loaded data. */
export const hasOwnReview = async (artifactId: number | string) =>
  Boolean(findOwn(await loadFirstReviews(artifactId))?.rating);

/** The first reviews of an item, and the learner's own if it is among them. All callers share one request. */
export function useFirstReviews(artifactId: number | string) {
  const load = useLoad({ key: ['artifactReviews', artifactId], load: () => loadFirstReviews(artifactId) });
  return { ...load, ownReview: findOwn(load.data) };
}
