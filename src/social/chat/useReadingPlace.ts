import { type ComponentRef, useRef } from 'react';
import type { FlatList, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { deviceInfo } from '../../platform/device';

/** This close to the newest message, people want to see the next one. */
const AT_FOOT = 40;

/**
 * Keeps older messages in place while something is added at the foot of the conversation: phones keep the distance
 * from the foot. Browsers keep what is in view by themselves. `foot` names what stands there. It is undefined until
 * a message of somebody else has loaded, which may be on an older page.
 */
export function useReadingPlace(foot: string | undefined) {
  const ref = useRef<ComponentRef<typeof FlatList<string>>>(null);
  const place = useRef({ offset: 0, height: 0, foot });
  return {
    ref,
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      place.current.offset = nativeEvent.contentOffset.y;
    },
    onContentSizeChange: (_: number, height: number) => {
      const { offset, ...before } = place.current;
      const isNew = before.foot !== undefined && before.foot !== foot;
      const isMoved = isNew && offset > AT_FOOT && !deviceInfo.isBrowser;
      place.current = { offset: isMoved ? offset + height - before.height : offset, height, foot };
      if (isMoved) ref.current?.scrollToOffset({ offset: place.current.offset, animated: false });
    },
  };
}
