import type { ComponentRef, ReactElement, Ref } from 'react';
import { Animated, FlatList, type FlatListProps } from 'react-native';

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
  testID: string;
}

export interface WidgetListHandle {
  scrollToIndex(to: { index: number; animated: boolean }): void;
}

// Not `Animated.FlatList`: importing it bundles the sectioned lists, too.
const AnimatedList = Animated.createAnimatedComponent(FlatList<any>);

const ignore = () => {};

/** The dashboard's list of widgets, which may have any height. */
export const WidgetList = <Item,>({ ref, ...props }: WidgetListProps<Item>) => (
  <AnimatedList
    ref={ref as Ref<ComponentRef<typeof FlatList>>}
    {...props}
    scrollEventThrottle={16}
    onScrollToIndexFailed={ignore}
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
