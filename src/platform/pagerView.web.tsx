import { Children, type ComponentRef, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, View } from 'react-native';
import { layoutDirection } from './layoutDirection';
import type { PagerViewProps } from './pagerView';

const SETTLED_AFTER = 120;

export function PagerView({ ref, ...props }: PagerViewProps) {
  const { initialPage = 0, isScrollEnabled = true, onPageSelected } = props;
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const page = useRef(initialPage);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [size, setSize] = useState({ width: 0, height: 0 });

  const scrollTo = (index: number, animated: boolean) => {
    // Browsers count from the right edge into negative numbers when the layout is right to left.
    const x = index * size.width * (layoutDirection.isRTL() ? -1 : 1);
    scroller.current?.scrollTo({ x, animated });
  };
  const select = (index: number) => {
    if (index === page.current) return;
    page.current = index;
    onPageSelected?.(index);
  };

  useImperativeHandle(ref, () => ({
    setPage: (index, isAnimated = true) => {
      scrollTo(index, isAnimated);
      select(index);
    },
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a turned window has pages of another width; stay on the same one
  useLayoutEffect(() => scrollTo(page.current, false), [size.width]);
  useLayoutEffect(() => () => clearTimeout(timer.current), []);

  return (
    <View
      style={[{ flex: 1 }, props.style]}
      onLayout={({ nativeEvent }: LayoutChangeEvent) => setSize(nativeEvent.layout)}
    >
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        scrollEnabled={isScrollEnabled}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          const index = Math.round(Math.abs(nativeEvent.contentOffset.x) / (size.width || 1));
          clearTimeout(timer.current);
          timer.current = setTimeout(() => select(index), SETTLED_AFTER);
        }}
      >
        {Children.map(props.children, (child) => (
          <View style={size}>{child}</View>
        ))}
      </ScrollView>
    </View>
  );
}
