import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { shareSheet } from '../../platform/shareSheet';
import { PlatformHelper } from '../device/PlatformHelper';
import { AppShare } from './AppShare';

const server = fakeServer();

it.each([
  [true, true, ['Link copied']],
  [true, false, ['The link couldn’t be copied. Please try again.']],
  [false, true, []],
  [false, false, []],
])(
  'says whether a link was copied where no share sheet opens (to the clipboard: %s, done: %s)',
  async (isClipboard, isDone, said) => {
    vi.spyOn(shareSheet, 'isClipboard').mockReturnValue(isClipboard);
    vi.spyOn(shareSheet, 'share').mockResolvedValue(isDone);
    await AppShare.onShare({ message: 'https://korval.test/module/5' });
    expect(server.showSnackbar.mock.calls.map(([{ text }]) => text)).toEqual(said);
  },
);

it('shares a file on iPhones without a text, which some apps would take in its place', () => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  const share = vi.spyOn(shareSheet, 'share').mockResolvedValue(true);
  AppShare.share({ content: { url: '/files/plan.pdf', message: 'Save the file' } });
  expect(share.mock.calls[0][0]).toEqual({ title: 'Share', url: 'file:///files/plan.pdf' });
});
