import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import { windowSize } from '../../core/device/windowSize';

interface ViewPortProps extends ViewProps {
  /**
   * Called after the first check and at each change, with true when the content is fully on the screen. False
   * comes twice if the content is cut off first, and then gone.
   */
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
    let wasGone = false;
    const look = () =>
      view.current?.measureInWindow((x, y, width, height) => {
        // Rounded, because layout gives fractions: a view at the edge may measure half a point beyond it.
        const [top, bottom, left, right] = [y, y + height, x, x + width].map(Math.round);
        const [lowest, outermost] = [windowSize.height, windowSize.width].map(Math.round);
        const inView = top >= 0 && bottom !== 0 && bottom <= lowest && right > 0 && right <= outermost;
        const isGone = bottom <= 0 || top >= lowest || right <= 0 || left >= outermost;
        // A video may have been started while its edge was cut off: report it again when it is out of sight.
        const isNews = inView !== last || (isGone && !wasGone);
        last = inView;
        wasGone = isGone;
        if (isNews) report(inView);
      });
    const timer = setInterval(look, delay || DELAY);
    return () => clearInterval(timer);
  }, [disabled, delay]);
  return <View {...props} ref={view} collapsable={false} />;
}
