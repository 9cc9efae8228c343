import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import NativePagerView from 'react-native-pager-view';

export interface PagerHandle {
  setPage(index: number, isAnimated?: boolean): void;
}

export interface PagerViewProps {
  ref?: Ref<PagerHandle>;
  /** One child a page. */
  children: ReactNode;
  initialPage?: number;
  isScrollEnabled?: boolean;
  /** A page has settled, after a swipe or `setPage`. */
  onPageSelected?: (index: number) => void;
  style?: StyleProp<ViewStyle>;
}

export function PagerView({ ref, ...props }: PagerViewProps) {
  const pager = useRef<NativePagerView>(null);
  useImperativeHandle(
    ref,
    () => ({
      setPage: (index, isAnimated = true) => {
        if (isAnimated) pager.current?.setPage(index);
        else pager.current?.setPageWithoutAnimation(index);
      },
    }),
    [],
  );
  return (
    <NativePagerView
      ref={pager}
      style={props.style}
      initialPage={props.initialPage}
      scrollEnabled={props.isScrollEnabled ?? true}
      onPageSelected={({ nativeEvent }) => props.onPageSelected?.(nativeEvent.position)}
    >
      {props.children}
    </NativePagerView>
  );
}
