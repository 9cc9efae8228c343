import { type ComponentRef, useImperativeHandle, useRef } from 'react';
import { Animated, ScrollView, View } from 'react-native';
import type { WidgetListProps } from './WidgetList';

const AnimatedScroll = Animated.createAnimatedComponent(ScrollView);

/**
 * All rows stay mounted once they are drawn, so browsers are spared the code of a list that unmounts rows.
 */
export function WidgetList<Item>(props: WidgetListProps<Item>) {
  const { ref, data, renderItem, keyExtractor, extraData: _, ListEmptyComponent, isBlank, ...scroll } = props;
  const rows = useRef<(ComponentRef<typeof View> | null)[]>([]);
  useImperativeHandle(ref, () => ({
    scrollToIndex: ({ index, animated }) =>
      (rows.current[index] as unknown as Element | null)?.scrollIntoView({
        behavior: animated ? 'smooth' : 'auto',
      }),
  }));
  return (
    <AnimatedScroll {...scroll} scrollEventThrottle={16} showsVerticalScrollIndicator={false}>
      {(isBlank || data.length === 0) && <ListEmptyComponent />}
      {data.map((item, index) => (
        <View
          key={keyExtractor(item, index)}
          ref={(row) => {
            rows.current[index] = row;
          }}
        >
          {renderItem({ item, index })}
        </View>
      ))}
    </AnimatedScroll>
  );
}
