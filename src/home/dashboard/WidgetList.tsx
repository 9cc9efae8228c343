import type { ComponentRef, ReactElement, Ref } from 'react';
import { Animated, FlatList, type FlatListProps } from 'react-native';
import { scrollsToTop } from '../../ui/lists/scrollsToTop';

export interface WidgetListProps<Item>
  extends Pick<
    FlatListProps<Item>,
    'onScroll' | 'contentContainerStyle' | 'refreshControl' | 'viewabilityConfig' | 'onViewableItemsChanged'
  > {
  ref?: Ref<WidgetListHandle>;
  data: Item[];
  renderItem: (info: { item: Item; index: number }) => ReactElement | null;
  keyExtractor: (item: Item, index: number) => string;
  /** The rows are drawn again when this changes. */
  extraData?: unknown;
  ListEmptyComponent: () => ReactElement;
  /** Shows `ListEmptyComponent` although there are rows: none of them has anything to show. */
  isBlank?: boolean;
  testID: string;
}

export interface WidgetListHandle {
  scrollToIndex(to: { index: number; animated: boolean }): void;
}

// Not `Animated.FlatList`: importing it bundles the sectioned lists, too.
const AnimatedList = Animated.createAnimatedComponent(FlatList<any>);

const ignore = () => {};
const fill = { flexGrow: 1 };

/** The dashboard's list of widgets, which may have any height. */
export const WidgetList = <Item,>({ ref, isBlank, ...props }: WidgetListProps<Item>) => (
  <AnimatedList
    ref={ref as Ref<ComponentRef<typeof FlatList>>}
    {...props}
    ListHeaderComponent={isBlank ? props.ListEmptyComponent : undefined}
    ListHeaderComponentStyle={fill}
    scrollEventThrottle={16}
    scrollsToTop={scrollsToTop()}
    onScrollToIndexFailed={ignore}
    keyboardShouldPersistTaps="handled"
    alwaysBounceVertical
    decelerationRate="fast"
    initialNumToRender={4}
    maxToRenderPerBatch={5}
    // A widget that has loaded stays mounted: otherwise it would load again when the learner scrolls back.
    windowSize={100}
    removeClippedSubviews={false}
    showsVerticalScrollIndicator={false}
  />
);
