import { type ComponentRef, useRef } from 'react';
import type { FlatList, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { deviceInfo } from '../../platform/device';

/** This close to the newest message, people want to see the next one. */
const AT_BOTTOM = 40;

interface Newest {
  messageKey: string;
  /** The key of the user's own newest message. */
  ownKey?: string;
}

/**
 * Keeps older messages in place while something is added at the bottom of the conversation: phones would keep
 * the distance from the bottom instead. Browsers keep what is in view by themselves, but near the bottom,
 * that would hide new messages. `bottomKey` identifies what is at the bottom. It is undefined until a message
 * from somebody else has loaded, which may be on an older page. When the user sends a message, the list
 * scrolls to the bottom.
 */
export function useReadingPlace(bottomKey: string | undefined, newest: Newest | undefined) {
  const ref = useRef<ComponentRef<typeof FlatList<string>>>(null);
  const place = useRef({ offset: 0, height: 0, bottomKey, newestKey: '' });
  /** A finger or its momentum moves the list. Scrolling would stop it dead. */
  const isMoving = useRef(false);
  const setMoving = (moves: boolean) => () => {
    isMoving.current = moves;
  };
  return {
    ref,
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      const offset = nativeEvent.contentOffset.y;
      place.current.offset = offset;
      // Near the bottom, the browser must not move the list: it would seem to have been scrolled up.
      const list: HTMLElement | undefined = deviceInfo.isBrowser && ref.current?.getScrollableNode();
      if (list) list.style.overflowAnchor = offset <= AT_BOTTOM ? 'none' : 'auto';
    },
    onScrollBeginDrag: setMoving(true),
    onScrollEndDrag: setMoving(false),
    onMomentumScrollBegin: setMoving(true),
    onMomentumScrollEnd: setMoving(false),
    onContentSizeChange: (_: number, height: number) => {
      const { offset, ...before } = place.current;
      const { messageKey = '', ownKey = '' } = newest ?? {};
      const isNewer = messageKey > before.newestKey;
      const hasWritten = ownKey > before.newestKey;
      const staysAtBottom = deviceInfo.isBrowser && offset <= AT_BOTTOM && height > before.height;
      const isNew = before.bottomKey !== undefined && before.bottomKey !== bottomKey;
      const isMoved = isNew && offset > AT_BOTTOM && !deviceInfo.isBrowser && !isMoving.current;

      const next = hasWritten || staysAtBottom ? 0 : isMoved ? offset + height - before.height : offset;
      const newestKey = isNewer ? messageKey : before.newestKey;
      place.current = { offset: next, height, bottomKey, newestKey };
      // A browser may have moved the list already, and only report it later.
      if (hasWritten || staysAtBottom || isMoved)
        ref.current?.scrollToOffset({ offset: next, animated: false });
    },
  };
}
