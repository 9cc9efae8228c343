import { useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { usePageInsets } from '../../ui/bottomPadding';
import { Column } from '../../ui/Column';
import { PATIENCE } from '../../ui/dialogs/noticeIfSlow';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useGone } from '../../ui/lists/useGone';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useLater } from '../../ui/useLater';
import { useSidePadding } from '../../ui/useSidePadding';
import { ViewMoreText } from '../ViewMoreText';
import { CollectionImageContainer } from './CollectionImageContainer';
import { CollectionLearningItem } from './CollectionLearningItem';
import type { CollectionDetail, CollectionItem } from './ContentCollection';
import { openCollectionItem } from './openCollectionItem';
import { getCollectionDetail } from './requests';

const keyOf = ({ entityType, id }: CollectionItem) => `${entityType}-${id}`;

const EmptyCollection = () => {
  const { collectionEmptyMessageTitle, collectionEmptyMessage } = CurrentLanguage.Language.contentCollection;
  return (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.collectionEmptySvg}
      width={200}
      height={144}
      text={collectionEmptyMessageTitle}
      descriptionText={collectionEmptyMessage}
    />
  );
};

function Introduction({ collection }: { collection: CollectionDetail }) {
  const { description, contentImages } = collection;
  return (
    <View style={styles.introduction}>
      {contentImages && (
        <CollectionImageContainer
          fromDetail
          showStats
          collectionDetails={collection}
          contentImages={contentImages}
        />
      )}
      <Column style={styles.about}>
        <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.heading}>
          {CurrentLanguage.Language.common.infoText}
        </AppText>
        {description ? (
          <ViewMoreText numberOfLines={2} isHtml={AppHelper.isRichText(description)}>
            {description}
          </ViewMoreText>
        ) : null}
      </Column>
    </View>
  );
}

/** The items of a collection, with the learner's progress. */
export function ContentCollectionDetailView({ navigation, route }: ScreenProps<'CONTENT_COLLECTION_DETAIL'>) {
  const { collectionId = '', title } = route.params ?? {};
  const { bottom } = usePageInsets();
  const sidePadding = useSidePadding();
  const load = useLoad({
    key: ['contentCollection', collectionId],
    load: () => getCollectionDetail(collectionId),
  });
  useRefreshEvents(['refreshContentCollection'], load.refresh);
  useGone(load);
  useEffect(() => navigation.setParams({ headerTitle: title }), [navigation, title]);

  const isOpening = useRef(false);
  const [awaited, setAwaited] = useState<string | null>(null);
  const later = useLater();
  const open = useCallback(
    async (item: CollectionItem) => {
      if (isOpening.current) return;
      isOpening.current = true;
      later(() => setAwaited(keyOf(item)), PATIENCE);
      await openCollectionItem(item, navigation);
      later(() => setAwaited(null), 0);
      isOpening.current = false;
    },
    [navigation],
  );

  return (
    <View style={[styles.page, sidePadding]}>
      <StatusBarConfiguration barStyle={BarStyle.LIGHT} />
      <DataFetchAndDisplayPattern
        {...load}
        refresh={undefined}
        showFetchingMessage={() => (
          <Column>
            <PlaceholderWidget
              widgetKey={PlaceholderWidgetKeys.COMPLETED_MODULES}
              numberOfItems={8}
              horizontal={false}
            />
          </Column>
        )}
        showData={() => (
          <List
            items={load.data!.learningItems ?? []}
            keyExtractor={keyOf}
            renderItem={({ item }) => (
              <Column>
                <CollectionLearningItem
                  learningItem={item}
                  isOpening={awaited === keyOf(item)}
                  navigateToModuleDetail={open}
                />
              </Column>
            )}
            ListHeaderComponent={<Introduction collection={load.data!} />}
            ListEmptyComponent={<EmptyCollection />}
            refresh={load.refresh}
            isRefreshing={load.isRefreshing}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{ paddingBottom: bottom + 12 }}
          />
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  introduction: { gap: 16, paddingBottom: 16 },
  about: { gap: 6, paddingHorizontal: 16 },
  heading: { color: Theme.TEXTCOLOR },
});
