import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import { windowSize } from '../../core/device/windowSize';

interface ViewPortProps extends ViewProps {
  /** Called after the first check and at each change, with true when the content is fully on the screen. */
  onChange: (inView: boolean) => void;
  /** Stops the checks. */
  disabled?: boolean;
  /** Milliseconds between two checks. */
  delay?: number;
}

const DELAY = 100;

/** Reports whether its content is fully on the screen. */
export function ViewPort({ onChange, disabled = false, delay, ...props }: ViewPortProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const report = useEffectEvent(onChange);
  useEffect(() => {
    if (disabled) return;
    let last: boolean | null = null;
    const look = () =>
      view.current?.measureInWindow((x, y, width, height) => {
        // Rounded, because layout gives fractions: a view at the edge may measure half a point beyond it.
        const [top, bottom, right] = [y, y + height, x + width].map(Math.round);
        const inView =
          top >= 0 &&
          bottom !== 0 &&
          bottom <= Math.round(windowSize.height) &&
          right > 0 &&
          right <= Math.round(windowSize.width);
        if (inView === last) return;
        last = inView;
        report(inView);
      });
    const timer = setInterval(look, delay || DELAY);
    return () => clearInterval(timer);
  }, [disabled, delay]);
  return <View {...props} ref={view} collapsable={false} />;
}
