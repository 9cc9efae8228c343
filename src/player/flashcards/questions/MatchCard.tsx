import { useMemo, useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FontSizes } from '../../../core/theme/fonts';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AnimatedView, type AnimatedViewHandle } from '../../../ui/AnimatedView';
import { AppText, TextType } from '../../../ui/AppText';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { useCardScroller } from '../../carousel/useCardScroller';
import { FlashcardPageItem } from '../deck/FlashcardPageItem';
import { FlashcardImageItemView } from '../items/FlashcardImageItemView';
import { FlashcardTextItemView } from '../items/FlashcardTextItemView';
import type { ImageLoadingCallbacks } from '../useImageLoading';

interface MatchCardProps extends ImageLoadingCallbacks {
  pageItem: FlashcardPageItem;
  /** A number for sources, a letter for destinations. */
  count: string;
  /** The colour of the pair that this card belongs to. */
  color?: string;
  /** The card can't be chosen now, and shakes when it is pressed. */
  isLocked: boolean;
  isDisabled: boolean;
  /** Only for sources, once the question is answered. */
  isCorrect?: boolean;
  isSelected: boolean;
  onSelect: () => void;
  testID: string;
}

const SWING = 500;

function MatchContent({
  pageItem,
  onLoadStart,
  onLoad,
}: Pick<MatchCardProps, 'pageItem'> & ImageLoadingCallbacks) {
  const { BLACK } = CurrentTheme.Theme;
  const tagsStyles = useMemo(() => {
    const look = { color: BLACK, fontSize: FontSizes.SMALL };
    return { p: look, span: { color: BLACK } };
  }, [BLACK]);
  if (pageItem.itemType === FlashcardPageItem.TYPE.TEXT) {
    return (
      <FlashcardTextItemView
        itemContent={pageItem.itemContent}
        tagsStyles={tagsStyles}
        viewContainerStyle={styles.text}
      />
    );
  }
  if (pageItem.itemType !== FlashcardPageItem.TYPE.IMAGE) return null;
  return (
    <FlashcardImageItemView
      pageItem={pageItem}
      onLoadStart={onLoadStart}
      onLoad={onLoad}
      resizeMode="contain"
    />
  );
}

/** A source or a destination in a question with pairs. */
export function MatchCard(props: MatchCardProps) {
  const { pageItem, count, color, isLocked, isCorrect, onLoadStart, onLoad } = props;
  const { onScrollEndDrag } = useCardScroller();
  const card = useRef<AnimatedViewHandle>(null);
  const { SUCCESS, ALERT, WHITE } = CurrentTheme.Theme;
  const { correct, wrong } = CurrentLanguage.Language.activity.quiz;
  return (
    <AnimatedView ref={card} style={styles.row}>
      <View style={[styles.badge, color ? { backgroundColor: color } : styles.hidden]}>
        <AppText type={TextType.XSTHIN} style={styles.count}>
          {count}
        </AppText>
      </View>
      <Touchable
        onPress={() => {
          if (isLocked) void card.current?.animate('shake', SWING);
          else props.onSelect();
        }}
        disabled={props.isDisabled}
        aria-disabled={props.isDisabled || isLocked}
        aria-selected={props.isSelected}
        testID={props.testID}
        style={[styles.card, { borderColor: color ?? WHITE }]}
      >
        <ScrollView
          bounces={false}
          // Even if the carousel is locked: otherwise, the question's own scroll view would take every drag.
          nestedScrollEnabled
          onScrollEndDrag={onScrollEndDrag}
          contentContainerStyle={styles.content}
        >
          <MatchContent pageItem={pageItem} onLoadStart={onLoadStart} onLoad={onLoad} />
        </ScrollView>
      </Touchable>
      {isCorrect !== undefined && (
        <View style={styles.result}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={isCorrect ? ImageAssets.correctSVG : ImageAssets.wrongSVG}
            size={isCorrect ? 19 : 20}
            tintColor={isCorrect ? SUCCESS : ALERT}
            accessibilityLabel={isCorrect ? correct : wrong}
          />
        </View>
      )}
    </AnimatedView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, padding: 6 },
  badge: { width: 15, height: 15, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  hidden: { opacity: 0 },
  count: { color: Theme.WHITE },
  card: {
    flex: 1,
    minHeight: 48,
    maxHeight: 200,
    justifyContent: 'center',
    padding: 6,
    borderWidth: 3,
    borderRadius: 8,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
    elevation: 3,
  },
  // Fills the scroll view: Android reports no end of a drag that begins below its content.
  content: { flexGrow: 1, justifyContent: 'center' },
  text: { paddingHorizontal: 0, paddingVertical: 0 },
  result: {
    position: 'absolute',
    top: 0,
    start: 16,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: Theme.WHITE,
    pointerEvents: 'none',
  },
});
