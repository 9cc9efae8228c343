import { useRef } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { ArtifactRenderComment } from './ArtifactRenderComment';
import { type ArtifactReview, ArtifactsAPIHelper } from './ArtifactsAPIHelper';

/** Puts the learner's own review first, whichever page it came with. */
function ownFirst(reviews: ArtifactReview[]): ArtifactReview[] {
  const { userId } = AppHelper.getAppUser();
  const own = reviews.find((review) => review.userId === userId);
  return own ? [own, ...reviews.filter((review) => review.userId !== userId)] : reviews;
}

/** The reviews of an item. */
export function ArtifactRateAndCommentView({ route }: ScreenProps<'ARTIFACT_RATE_AND_COMMENT_VIEW'>) {
  const { moduleId = -1, initialParams, defaultArtifactCount = 5 } = route.params ?? {};
  /** The first page, if the calling screen has loaded it. It is used only once. */
  const given = useRef(initialParams);
  const list = usePagedList<ArtifactReview>({
    key: ['artifactReviewPages', moduleId, route.key],
    pageSize: defaultArtifactCount,
    getId: ({ userId }) => userId,
    loadPage: async ({ offset }) => {
      const known = given.current;
      given.current = undefined;
      const page = { moduleId, skip: offset, defaultArtifactCount };
      const reply = known ?? (await ArtifactsAPIHelper.getArtifactsRatingAndComments(page));
      return reply?.results ?? [];
    },
  });
  return (
    <View style={styles.page}>
      <StatusBarConfiguration />
      <DataFetchAndDisplayPattern
        {...list}
        showFetchingMessage={() => (
          <LoadingMask text={CurrentLanguage.Language.artifact.loadingRatingAndComments} />
        )}
        showData={() => (
          <List
            {...list}
            items={ownFirst(list.items)}
            keyExtractor={({ userId }) => String(userId)}
            renderItem={({ item }) => <ArtifactRenderComment item={item} />}
            onEndReachedThreshold={0.7}
            keyboardDismissMode="on-drag"
            showsVerticalScrollIndicator={false}
          />
        )}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
