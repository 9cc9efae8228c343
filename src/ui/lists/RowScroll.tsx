import { type ComponentRef, createContext, type Ref, useContext, useState } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SideScroll } from './SideScroll';

type RowScrollProps = ScrollViewProps & { ref?: Ref<ComponentRef<typeof ScrollView>> };

export const InSwipedPage = createContext(false);

/** Android's rows take every drag to the side, even if there is nothing to scroll. Then it belongs to the tabs. */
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
 * A row that scrolls sideways, also within tabs that are swiped, which Android would turn instead. Elsewhere it
 * leaves quick flicks up and down to the list around it: `SideScroll` would sometimes take them for its own.
 */
export function RowScroll(props: RowScrollProps) {
  const isInSwipedPage = useContext(InSwipedPage);
  return isInSwipedPage && PlatformHelper.isAndroidApp() ? (
    <SwipedRow {...props} />
  ) : (
    <ScrollView horizontal {...props} />
  );
}
