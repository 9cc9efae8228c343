import { type ComponentRef, createContext, useContext, useEffect, useRef, useState } from 'react';
import { View, type ViewProps } from 'react-native';
import { focusedField, KeyboardSpace, useKeyboardHeight, windowHeight } from '../platform/keyboard';
import { reveal } from './reveal';

/** Whether something further out has made room already. */
const IsClear = createContext(false);

interface KeyboardRoomProps extends ViewProps {
  /** It fills a window of its own, to which the room made in others does not reach. */
  isWindow?: boolean;
}

function Room({ children, onLayout, ...props }: ViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const [below, setBelow] = useState(0);
  const keyboard = useKeyboardHeight();
  const measure = () =>
    view.current?.measureInWindow((_x, y, _width, height) =>
      setBelow(Math.max(0, Math.round(windowHeight() - y - height))),
    );
  // It may have come to rest only since it was laid out.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the keyboard is what it is measured for
  useEffect(measure, [keyboard]);
  return (
    <View
      {...props}
      ref={view}
      onLayout={(event) => {
        measure();
        onLayout?.(event);
      }}
    >
      <IsClear.Provider value>{children}</IsClear.Provider>
      <KeyboardSpace below={below} onLayout={() => keyboard > 0 && reveal(focusedField())} />
    </View>
  );
}

/**
 * A view that gives up as much of its foot as the keyboard covers, and keeps the field in sight that is written in.
 * Forms, chats, web pages and boxes stand in one.
 */
export function KeyboardRoom({ isWindow = false, ...props }: KeyboardRoomProps) {
  return useContext(IsClear) && !isWindow ? <View {...props} /> : <Room {...props} />;
}
