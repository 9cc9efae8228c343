import type { ReactElement, Ref } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { dismissInForms } from '../../platform/keyboard';
import { TextType } from '../../ui/AppText';
import { readingColumn } from '../../ui/columns';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern, type LoadingState } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import type { BuzzComment } from '../BuzzDataHelper';
import { BuzzCommentRowItem } from './BuzzCommentRowItem';
import { RetryLine } from './RetryLine';

interface BuzzCommentListViewProps {
  ref?: Ref<ListRef<BuzzComment>>;
  /** The post itself. */
  buzzRowItem: () => ReactElement;
  buzzComments: BuzzComment[];
  buzzCommentLoadingState: LoadingState;
  retry: () => Promise<unknown>;
  /** The last reload failed: the comments may be outdated. */
  hasReloadFailed: boolean;
  isReloading: boolean;
  /** A comment is being edited in its row, which must stay mounted when it scrolls out of view. */
  isEditing: boolean;
}

/** A post and its comments. */
export function BuzzCommentListView(props: BuzzCommentListViewProps) {
  const { buzzRowItem, buzzComments, buzzCommentLoadingState, retry, hasReloadFailed, isEditing } = props;
  const { height } = useWindowDimensions();
  // It also replaces the text that there are no comments: people whose first one is missing would write it again.
  const retryLine = hasReloadFailed ? <RetryLine retry={retry} isLoading={props.isReloading} /> : null;
  const header = (
    <View style={readingColumn}>
      {buzzRowItem()}
      <DataFetchAndDisplayPattern
        loadingState={buzzCommentLoadingState}
        retry={retry}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={PlaceholderWidgetKeys.BUZZ_COMMENT}
            horizontal={false}
            numberOfItems={8}
            backgroundColor={CurrentTheme.Theme.WHITE}
          />
        )}
        showEmptyData={() =>
          retryLine ?? (
            <AppEmptyDataView
              isSVG
              icon={SvgAssets.buzzEmptyVIEW}
              width={60}
              height={60}
              pictureStyles={styles.illustration}
              text={CurrentLanguage.Language.buzz.emptyView.buzzCommentEmptyText}
              textType={TextType.NORMAL}
              ctrStyle={styles.empty}
            />
          )
        }
        showData={() => retryLine ?? <View style={styles.gap} />}
      />
    </View>
  );
  return (
    <List
      ref={props.ref}
      // A comment may be edited inside the list.
      keyboardDismissMode={dismissInForms}
      items={buzzComments}
      keyExtractor={({ commentId }) => String(commentId)}
      renderItem={({ item }) => (
        <View style={readingColumn}>
          <BuzzCommentRowItem commentData={item} fromBuzzPost />
        </View>
      )}
      ListHeaderComponent={header}
      drawDistance={height * (isEditing ? 15 : 1)}
      bounces={false}
      overScrollMode="never"
      contentContainerStyle={styles.comments}
    />
  );
}

const styles = AppStyleSheet.create({
  comments: { paddingTop: 5, paddingBottom: 70 },
  illustration: { marginVertical: 30 },
  empty: { backgroundColor: CurrentTheme.Theme.WHITE },
  gap: { height: 8 },
});
