import type { ReactNode, Ref } from 'react';
import { StyleSheet } from 'react-native';
import { AnimatedView, type AnimatedViewHandle, type AnimatedViewProps } from './AnimatedView';

export const AppViewTypes = { DEFAULT: 0, STACK_SCREEN: 1, DASHBOARD_WIDGET: 2, VIDEO: 3 } as const;
export type AppViewTypes = (typeof AppViewTypes)[keyof typeof AppViewTypes];

const entries: Partial<Record<AppViewTypes, AnimatedViewProps>> = {
  [AppViewTypes.STACK_SCREEN]: { animation: 'fadeIn', duration: 500, easing: 'ease-in-out' },
  [AppViewTypes.VIDEO]: { animation: 'fadeIn', duration: 500, easing: 'ease-in-out' },
  [AppViewTypes.DASHBOARD_WIDGET]: { animation: 'flipInX', duration: 1000, easing: 'ease-in-out' },
};

interface AppViewProps extends Omit<AnimatedViewProps, 'ref'> {
  /** When false, only the children are drawn: there is no view around them, and `style` has no effect. */
  animate?: boolean;
  type?: AppViewTypes;
  forwardedRef?: Ref<AnimatedViewHandle>;
  children: ReactNode;
}

/** Plays an entry animation around its children. */
export function AppView({
  animate = false,
  type = AppViewTypes.DEFAULT,
  forwardedRef,
  style,
  children,
  ...rest
}: AppViewProps) {
  if (animate && type === AppViewTypes.DEFAULT) {
    return (
      <AnimatedView {...rest} ref={forwardedRef} style={style}>
        {children}
      </AnimatedView>
    );
  }
  const entry = animate && entries[type];
  if (!entry) return children;
  return (
    <AnimatedView {...entry} ref={forwardedRef} style={[styles.fill, style]}>
      {children}
    </AnimatedView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
