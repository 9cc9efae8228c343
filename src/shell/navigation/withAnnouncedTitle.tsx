import type { StackNavigationOptions } from '@react-navigation/stack';
import { type ReactElement, useEffect, useRef } from 'react';
import { announce } from '../../platform/announce';
import { useScreenInFront } from '../../ui/useScreenInFront';

function Screen({ title, children }: { title?: string; children: ReactElement }) {
  const isInFront = useScreenInFront();
  const isSaid = useRef(false);
  useEffect(() => {
    if (!isInFront) isSaid.current = false;
    else if (title && !isSaid.current) {
      isSaid.current = true;
      announce(title);
    }
  }, [isInFront, title]);
  return children;
}

interface Layout {
  options: StackNavigationOptions;
  children: ReactElement;
}

/** A stack's `screenLayout` for phones: screen readers say the title of a screen when it comes to the front. */
export const withAnnouncedTitle = ({ options, children }: Layout) => (
  <Screen title={options.title}>{children}</Screen>
);
