import { readNumber } from '../../core/lib/readValues';
import { useLoad } from '../../ui/lists/useLoad';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';
import { findOwn, REVIEWS_PAGE, useFirstReviews } from './useFirstReviews';

const SEARCHED_AT_ONCE = 100;

/** The learner's own review. For completed items, it is searched for beyond the first reviews, too. */
export function useOwnReview(artifactId: number | string, isCompleted: boolean) {
  const { data, ownReview, refresh } = useFirstReviews(artifactId);
  const totalCount = readNumber(data?.totalCount, 0);
  const older = useLoad({
    key: ['olderOwnReview', artifactId],
    isEnabled: isCompleted && !ownReview && totalCount > REVIEWS_PAGE,
    load: async ({ signal }) => {
      let skip = REVIEWS_PAGE;
      while (skip < totalCount && !signal.aborted) {
        const page = { moduleId: artifactId, skip, defaultArtifactCount: SEARCHED_AT_ONCE };
        const reviews = await ArtifactsAPIHelper.getArtifactsRatingAndComments(page);
        const own = findOwn(reviews);
        if (own || !reviews?.results?.length) return own ?? null;
        skip += reviews.results.length;
      }
      return null;
    },
  });
  return { ownReview: ownReview ?? older.data ?? undefined, refresh };
}
