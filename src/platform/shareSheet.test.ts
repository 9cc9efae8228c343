import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { files } from './files';
import { shareSheet } from './shareSheet';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue();
});
afterEach(() => vi.useRealTimers());

const report = `${files.downloadsDirectory}/Korval/report.xlsx`;

it.each([
  ['a saved file', report, false, false],
  ['one that was fetched anew meanwhile', report, true, true],
  ['a file of a chat', '/documents/chat/photo.jpg', false, true],
])(
  'deletes the app’s copy a minute after saving: %s (%s, newer copy: %s, kept: %s)',
  async (_, path, isNew, stays) => {
    await files.writeText(path, 'content');
    expect(await shareSheet.openFile(path)).toBe(true);
    await vi.advanceTimersByTimeAsync(59_000);
    expect(await files.exists(path)).toBe(true);
    if (isNew) await files.writeText(path, 'newer');
    await vi.advanceTimersByTimeAsync(1000);
    expect(await files.exists(path)).toBe(stays);
  },
);
