import { type ComponentRef, createContext, useContext, useEffect, useRef, useState } from 'react';
import { View, type ViewProps } from 'react-native';
import { focusedField, KeyboardSpace, useKeyboardHeight, windowHeight } from '../platform/keyboard';
import { reveal } from './reveal';

/** Set if an `AppKeyboardAvoidingView` further out makes room for the keyboard; false stops that. */
const SetMakesRoom = createContext<((makesRoom: boolean) => void) | null>(null);

/** For content that makes room for the keyboard by itself: any more room around it would stay blank. */
export function useOwnKeyboardRoom(hasOwnRoom: boolean) {
  const setMakesRoom = useContext(SetMakesRoom);
  useEffect(() => {
    if (!hasOwnRoom) return;
    setMakesRoom?.(false);
    return () => setMakesRoom?.(true);
  }, [hasOwnRoom, setMakesRoom]);
}

interface AppKeyboardAvoidingViewProps extends ViewProps {
  /**
   * For content in a window of its own, such as a modal: room made outside that window does not help there.
   */
  isWindow?: boolean;
}

function Room({ children, onLayout, ...props }: ViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const [below, setBelow] = useState(0);
  const [makesRoom, setMakesRoom] = useState(true);
  const keyboard = useKeyboardHeight();
  const measure = () =>
    view.current?.measureInWindow((_x, y, _width, height) =>
      setBelow(Math.max(0, Math.round(windowHeight() - y - height))),
    );
  // Measure again when the keyboard opens: the view may have moved since its layout, for example by an
  // animation.
  // biome-ignore lint/correctness/useExhaustiveDependencies: measures again whenever the keyboard changes its height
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
      <SetMakesRoom.Provider value={setMakesRoom}>{children}</SetMakesRoom.Provider>
      {makesRoom && <KeyboardSpace below={below} onLayout={() => keyboard > 0 && reveal(focusedField())} />}
    </View>
  );
}

/**
 * A view that shrinks by what the keyboard covers, and keeps the focused field visible. Forms, chats, web
 * pages and dialogs are wrapped in one.
 */
export function AppKeyboardAvoidingView({ isWindow = false, ...props }: AppKeyboardAvoidingViewProps) {
  return useContext(SetMakesRoom) && !isWindow ? <View {...props} /> : <Room {...props} />;
}
