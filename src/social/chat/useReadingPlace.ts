import { type ComponentRef, useRef } from 'react';
import type { FlatList, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { deviceInfo } from '../../platform/device';

/** This close to the newest message, people want to see the next one. */
const AT_FOOT = 40;

interface Newest {
  messageKey: string;
  isOwn: boolean;
}

/**
 * Keeps older messages in place while something is added at the foot of the conversation: phones keep the distance
 * from the foot. Browsers keep what is in view by themselves, which near the foot would hide what is new. `foot`
 * names what stands there. It is undefined until a message of somebody else has loaded, which may be on an older
 * page. After a message of one's own, the list goes to its foot.
 */
export function useReadingPlace(foot: string | undefined, newest: Newest | undefined) {
  const ref = useRef<ComponentRef<typeof FlatList<string>>>(null);
  const place = useRef({ offset: 0, height: 0, foot, newestKey: '' });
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
      // Near the foot, the browser must not move the list: it would seem to have been scrolled up.
      const list: HTMLElement | undefined = deviceInfo.isBrowser && ref.current?.getScrollableNode();
      if (list) list.style.overflowAnchor = offset <= AT_FOOT ? 'none' : 'auto';
    },
    onScrollBeginDrag: setMoving(true),
    onScrollEndDrag: setMoving(false),
    onMomentumScrollBegin: setMoving(true),
    onMomentumScrollEnd: setMoving(false),
    onContentSizeChange: (_: number, height: number) => {
      const { offset, ...before } = place.current;
      const { messageKey = '', isOwn = false } = newest ?? {};
      const isNewer = messageKey > before.newestKey;
      const hasWritten = isOwn && isNewer;
      const staysAtFoot = deviceInfo.isBrowser && offset <= AT_FOOT && height > before.height;
      const isNew = before.foot !== undefined && before.foot !== foot;
      const isMoved = isNew && offset > AT_FOOT && !deviceInfo.isBrowser && !isMoving.current;

      const next = hasWritten || staysAtFoot ? 0 : isMoved ? offset + height - before.height : offset;
      const newestKey = isNewer ? messageKey : before.newestKey;
      place.current = { offset: next, height, foot, newestKey };
      // A browser may have moved the list already, and only report it later.
      if (hasWritten || staysAtFoot || isMoved)
        ref.current?.scrollToOffset({ offset: next, animated: false });
    },
  };
}
