import { isRunningInExpoGo } from 'expo';
import { type ComponentProps, createContext, forwardRef, type ReactNode, useContext } from 'react';
import { InnerScreen, ScreenContext } from 'react-native-screens';
import type { BarLook } from './barOnScreens';

const Look = createContext<BarLook | undefined>(undefined);

const ScreenWithBar = forwardRef<any, ComponentProps<typeof InnerScreen>>((props, ref) => {
  const look = useContext(Look);
  const bar = look && { statusBarStyle: look.style, statusBarHidden: look.isHidden };
  return <InnerScreen {...props} {...bar} ref={ref} />;
});

/** iOS asks the screen in front how the status bar should look, and never React Native's `StatusBar`. */
export const BarOnScreens = ({ look, children }: { look: BarLook | undefined; children: ReactNode }) =>
  // Expo Go leaves the bar to the app as a whole: there, these properties of a screen are an error.
  isRunningInExpoGo() ? (
    children
  ) : (
    <Look.Provider value={look}>
      <ScreenContext.Provider value={ScreenWithBar}>{children}</ScreenContext.Provider>
    </Look.Provider>
  );
