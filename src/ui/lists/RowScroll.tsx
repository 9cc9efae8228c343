import { type ComponentRef, createContext, type Ref, useContext, useState } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SideScroll } from './SideScroll';

type RowScrollProps = ScrollViewProps & { ref?: Ref<ComponentRef<typeof ScrollView>> };

export const InSwipedPage = createContext(false);

/**
 * Android's rows take every sideways drag. If there is nothing to scroll, it has to reach the tabs instead.
 */
function SwipedRow({ scrollEnabled = true, onLayout, onContentSizeChange, ...props }: RowScrollProps) {
  const [width, setWidth] = useState(0);
  const [contentWidth, setContentWidth] = useState(Number.POSITIVE_INFINITY);
  return (
    <SideScroll
      horizontal
      {...props}
      scrollEnabled={scrollEnabled && contentWidth > width}
      onLayout={(event) => {
        setWidth(event.nativeEvent.layout.width);
        onLayout?.(event);
      }}
      onContentSizeChange={(contentSize, height) => {
        setContentWidth(contentSize);
        onContentSizeChange?.(contentSize, height);
      }}
    />
  );
}

/**
 * A row that scrolls sideways, even within swiped tabs, which Android would otherwise switch instead.
 * Elsewhere, it isn't a `SideScroll`: that sometimes takes quick flicks up and down from the list around it.
 */
export function RowScroll(props: RowScrollProps) {
  const isInSwipedPage = useContext(InSwipedPage);
  return isInSwipedPage && PlatformHelper.isAndroidApp() ? (
    <SwipedRow {...props} />
  ) : (
    <ScrollView horizontal {...props} />
  );
}
