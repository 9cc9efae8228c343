import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { LoadingStop } from './LoadingStop';
import { viewablityConfig } from './viewability';

interface SeenRowProps {
  name: string;
  onSeen?: () => void;
  children: ReactNode;
}

/**
 * In a browser, the list doesn't notice when a growing row moves the others. So each row reports for itself
 * when it has been seen.
 */
export const doesListReport = false;

export function SeenRow({ name, onSeen, children }: SeenRowProps) {
  const row = useRef<ComponentRef<typeof View>>(null);
  const report = useEffectEvent(() => onSeen?.());
  useEffect(() => {
    const share = viewablityConfig.itemVisiblePercentThreshold / 100;
    let timer: ReturnType<typeof setTimeout>;
    const observer = new IntersectionObserver(
      (entries) => {
        clearTimeout(timer);
        if (entries[entries.length - 1].intersectionRatio < share) return;
        timer = setTimeout(() => {
          observer.disconnect();
          report();
        }, viewablityConfig.minimumViewTime);
      },
      { threshold: share },
    );
    observer.observe(row.current as unknown as Element);
    return () => {
      clearTimeout(timer);
      observer.disconnect();
    };
  }, []);
  return (
    <View ref={row}>
      <LoadingStop row={row} name={name} onFocus={() => onSeen?.()} />
      {children}
    </View>
  );
}
