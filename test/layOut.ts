import { act } from '@testing-library/react';

/** Tells a component the size of one of its views: in unit tests, views have none. */
export function layOut(view: Element | null | undefined, size: { width?: number; height?: number }) {
  const { __reactLayoutHandler: onLayout } = view as unknown as {
    __reactLayoutHandler: (event: object) => void;
  };
  act(() => onLayout({ nativeEvent: { layout: { width: 0, height: 0, ...size } } }));
}
