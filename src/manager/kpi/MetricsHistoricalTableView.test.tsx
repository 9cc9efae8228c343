import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { deviceInfo } from '../../platform/device';
import { layoutDirection } from '../../platform/layoutDirection';
import { MetricsHistoricalTableView } from './MetricsHistoricalTableView';

beforeEach(() => {
  // The row reports the end of a scroll a little later, perhaps after this file's tests.
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  deviceInfo.isBrowser = true;
});

/** Of 900 points, 300 are in view. Phones count scroll offsets from the left in both directions. */
it.each([
  { isRTL: false, first: 0, last: 600 },
  { isRTL: true, first: 600, last: 0 },
])(
  'on phones, the names are narrower and the hint is gone only away from the first week (right to left: $isRTL)',
  async (places) => {
    deviceInfo.isBrowser = false;
    vi.spyOn(layoutDirection, 'isRTL').mockReturnValue(places.isRTL);
    const weeks = Array.from({ length: 16 }, (_, number) => ({
      date: `week ${number}`,
      number,
      total: 1,
      values: {},
    }));
    const { container } = render(<MetricsHistoricalTableView metrics={[]} weeks={weeks} />);
    const [names, columns] = container.firstElementChild!.children as unknown as HTMLElement[];
    const expectWidth = async (scrollLeft: number, width: string) => {
      for (const [name, value] of Object.entries({ scrollLeft, scrollWidth: 900, offsetWidth: 300 })) {
        Object.defineProperty(columns, name, { value, configurable: true });
      }
      // The row reports only some of the quick events.
      await vi.waitFor(() => {
        act(() => fireEvent.scroll(columns));
        expect(names.style.width).toBe(width);
      });
    };
    const hint = () => screen.queryByRole('button', { name: 'Next' });
    await expectWidth(places.last, '120px');
    expect(hint()).toBeNull();
    await expectWidth(places.first, '150px');
    expect(hint()).toBeTruthy();
  },
);
