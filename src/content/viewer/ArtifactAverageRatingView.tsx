import { useEffect } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { LoadingMask } from '../../ui/LoadingMask';
import { LoadingState } from '../../ui/lists/LoadingState';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { AppRatingStars } from '../AppRatingStars';
import { REVIEWS_PAGE, useFirstReviews } from './useFirstReviews';

interface ArtifactAverageRatingViewProps {
  artifactId: number | string;
  navigation: Navigation;
}

/** An item's average rating. A press opens the reviews. */
export function ArtifactAverageRatingView({ artifactId, navigation }: ArtifactAverageRatingViewProps) {
  const { data, loadingState, error } = useFirstReviews(artifactId);
  const { artifact, terms } = CurrentLanguage.Language;
  useEffect(() => {
    if (error) showFailureBriefly(CurrentLanguage.Language.artifact.failedLoadingComments);
  }, [error]);
  if (loadingState === LoadingState.FETCHING) {
    return <LoadingMask text={artifact.loadingRatingAndComments} style={styles.loading} />;
  }
  const totalCount = readNumber(data?.totalCount, 0);
  const averageOfRating = readNumber(data?.averageOfRating, 0);
  return (
    <Touchable
      rippleInForeground
      onPress={() =>
        navigateToScreen(navigation, RouteNames.ARTIFACT_RATE_AND_COMMENT_VIEW, {
          moduleId: artifactId,
          initialParams: data ?? undefined,
          defaultArtifactCount: REVIEWS_PAGE,
        })
      }
      testID="artifact-ratings"
      style={styles.card}
    >
      <AppText type={TextType.BOLD} style={styles.text}>
        {fillTerms(artifact.ratings)}
      </AppText>
      <View style={styles.row}>
        <AppRatingStars
          rating={averageOfRating}
          starSize={22}
          canHavePartialFilling={averageOfRating % 1 !== 0}
        />
        <AppText style={styles.text}>{`${averageOfRating}/5`}</AppText>
        <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.reviewers}>
          {fillTerms(artifact.artifactReviewers, {
            count: totalCount,
            reviewerText: fillTerms(totalCount > 1 ? terms.learners : terms.learner),
          })}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.rightArrowSVG}
          size={14}
          tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
        />
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  loading: { flex: 0, height: 90 },
  card: { gap: 10, padding: 16, borderTopWidth: 1, borderColor: Theme.BORDER2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { color: Theme.TEXTCOLOR },
  reviewers: { flex: 1, color: Theme.TEXTCOLORTWO },
});
