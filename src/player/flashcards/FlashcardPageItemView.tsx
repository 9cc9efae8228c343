import { memo, useContext, useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { appState } from '../../platform/appState';
import { readingColumn } from '../../ui/columns';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useInView } from '../../ui/useInView';
import { useCardScroller } from '../carousel/useCardScroller';
import { FlashcardActivityLayouts } from './deck/FlashcardActivity';
import { FlashcardPageItem } from './deck/FlashcardPageItem';
import type { FlashcardPageMetaData } from './deck/FlashcardPageMetaData';
import { FlashcardActivityMetaDataContext } from './FlashcardActivityMetaDataContext';
import { FlashcardAudioItemView } from './items/FlashcardAudioItemView';
import { FlashcardImageItemView } from './items/FlashcardImageItemView';
import { FlashcardTextItemView } from './items/FlashcardTextItemView';
import { FlashcardVideoItemView } from './items/FlashcardVideoItemView';
import { useMaxMediaHeight } from './items/useMaxMediaHeight';
import type { ImageLoadingCallbacks } from './useImageLoading';

interface FlashcardPageItemViewProps extends ImageLoadingCallbacks {
  currentPageItems: FlashcardPageItem[];
  pageMetaData: FlashcardPageMetaData;
  isCurrentPage: boolean;
  hasAllImagesLoaded: boolean;
}

const { TEXT, IMAGE, VIDEO, AUDIO } = FlashcardPageItem.TYPE;
const NOTHING = -1;

/**
 * Only one video or sound of a card plays at a time. It stops when the learner leaves the card, the screen or the app.
 */
function usePlayingItem(canPlay: boolean) {
  const [playingId, setPlayingId] = useState(NOTHING);
  useEffect(() => {
    if (!canPlay) setPlayingId(NOTHING);
  }, [canPlay]);
  useEffect(() => appState.subscribe((state) => state !== 'active' && setPlayingId(NOTHING)), []);
  const note = (id: number, isPlaying: boolean) =>
    setPlayingId((playing) => {
      if (isPlaying) return id;
      return playing === id ? NOTHING : playing;
    });
  return [canPlay ? playingId : NOTHING, note] as const;
}

/** The texts, pictures and videos of a card below each other, with its sounds in a corner. */
export const FlashcardPageItemView = memo(function FlashcardPageItemView(props: FlashcardPageItemViewProps) {
  const { pageMetaData, isCurrentPage, hasAllImagesLoaded, onLoadStart, onLoad } = props;
  const { themeColor, themeBackgroundColor, previewLayout, infoIconModalVisible } = useContext(
    FlashcardActivityMetaDataContext,
  );
  const scroller = useCardScroller();
  const canPlay = useInView() && isCurrentPage && !infoIconModalVisible;
  const [playingId, notePlaying] = usePlayingItem(canPlay);
  const isFixed = previewLayout === FlashcardActivityLayouts.FIXED;
  const color = isFixed ? themeBackgroundColor : themeColor;
  const ground = isFixed || pageMetaData.consumableBackgroundUrl ? undefined : themeBackgroundColor;
  const tagsStyles = useMemo(() => ({ p: { color }, span: { color }, li: { color } }), [color]);

  const items = props.currentPageItems.filter(({ itemContent }) => itemContent);
  const sounds = items.filter(({ itemType, audioUrl }) => itemType === AUDIO && audioUrl);
  const shown = items.filter(({ itemType }) => itemType === TEXT || itemType === IMAGE || itemType === VIDEO);
  const halfHeight = useMaxMediaHeight();
  const maxHeight = shown.length > 1 ? halfHeight : undefined;
  const [cardHeight, setCardHeight] = useState<number>();
  const isPicture = pageMetaData.isImageOnlyTemplate();

  const renderItem = (item: FlashcardPageItem) => {
    const { itemType, pageItemId } = item;
    if (itemType === TEXT) {
      return (
        <FlashcardTextItemView
          key={pageItemId}
          itemContent={item.itemContent}
          tagsStyles={tagsStyles}
          ground={ground}
          viewContainerStyle={readingColumn}
        />
      );
    }
    if (itemType === IMAGE) {
      return (
        <FlashcardImageItemView
          key={pageItemId}
          pageItem={item}
          onLoadStart={onLoadStart}
          onLoad={onLoad}
          isCurrentPage={isCurrentPage}
          canShowParallaxScaleAnimation
          resizeMode="contain"
          canCheckAspectRatio={!isPicture}
          maxHeight={maxHeight}
          containerStyle={isPicture && styles.wholePicture}
        />
      );
    }
    return (
      <FlashcardVideoItemView
        key={pageItemId}
        pageItem={item}
        maxHeight={maxHeight}
        cardHeight={shown.length > 1 ? cardHeight : undefined}
        isVideoPlaying={playingId === pageItemId}
        onVideoProgress={(id) => notePlaying(id, true)}
      />
    );
  };
  return (
    <View style={styles.page} onLayout={({ nativeEvent }) => setCardHeight(nativeEvent.layout.height)}>
      <ScrollView
        bounces={false}
        overScrollMode="never"
        {...scroller}
        nestedScrollEnabled={isCurrentPage && scroller.nestedScrollEnabled}
        contentContainerStyle={[
          styles.content,
          shown.length === 1 && styles.centered,
          sounds.length > 0 && !isPicture && styles.aboveSound,
        ]}
      >
        {shown.map(renderItem)}
      </ScrollView>
      {sounds.map((item) => (
        <FlashcardAudioItemView
          key={item.pageItemId}
          pageItem={item}
          isCurrentPage={isCurrentPage}
          canAutoPlay={canPlay && hasAllImagesLoaded}
          hasAllImagesLoaded={hasAllImagesLoaded}
          isAudioPlaying={playingId === item.pageItemId}
          onAudioStateChange={(isPlaying) => notePlaying(item.pageItemId, isPlaying)}
        />
      ))}
    </View>
  );
});

const styles = AppStyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1 },
  centered: { justifyContent: 'center' },
  aboveSound: { paddingBottom: 60 },
  wholePicture: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
});
