import { afterEach, expect, it, vi } from 'vitest';
import { createCodeReader } from './scannedCodes';

afterEach(() => void vi.useRealTimers());

it('reports the same code again only after a pause, a different one at once, and an empty one never', () => {
  vi.useFakeTimers();
  const handOn = vi.fn();
  const read = createCodeReader(handOn);
  const seen = () => handOn.mock.calls.splice(0).map(([{ barcodes }]) => barcodes[0]);
  const qr = { type: 'qr', data: 'a' };

  read(qr);
  read({ type: 'ean13', data: 'b' });
  read({ type: 'qr', data: '' });
  vi.advanceTimersByTime(1499);
  read(qr);
  expect(seen()).toEqual([
    { data: 'a', type: 'QR_CODE' },
    { data: 'b', type: 'EAN_13' },
  ]);
  vi.advanceTimersByTime(1);
  read(qr);
  expect(seen()).toHaveLength(1);
});
