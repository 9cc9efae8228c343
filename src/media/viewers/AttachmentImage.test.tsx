import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import type { CachedImage } from '../../ui/pictures/CachedImage';
import { AttachmentImage } from './AttachmentImage';

const shown = vi.hoisted(() => ({ uris: [] as unknown[], fail: () => {} }));
vi.mock('../../ui/pictures/CachedImage', () => ({
  CachedImage({ source, onError }: Parameters<typeof CachedImage>[0]) {
    shown.uris.push((source as { uri: string }).uri);
    shown.fail = () => (onError as () => void)();
    return null;
  },
}));

it('takes the copy on the device when it is tried again without a connection', async () => {
  const pageUrl = 'https://pages.test/5/1.png';
  const find = vi.spyOn(AppHelper, 'getOfflineUrl').mockResolvedValue(pageUrl);
  await act(async () => render(<AttachmentImage attachment={{ pageUrl }} isDoc renderThumbnail />));
  act(() => shown.fail());
  find.mockResolvedValue('file:///5/1.png');
  const before = shown.uris.length;
  await act(async () => void fireEvent.click(screen.getByText('Try again')));
  expect(new Set(shown.uris.slice(before))).toEqual(new Set(['file:///5/1.png']));
});
