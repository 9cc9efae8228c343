import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { provideNotices } from '../../core/notices';
import { permissions } from '../../platform/permissions';
import { AttachmentDocument } from './AttachmentDocument';
import { AttachmentListView, type AttachmentListViewProps } from './AttachmentListView';

const file = (name: string, isDownloadable = true) => ({
  attachmentId: 1,
  fileUrl: `https://files.example/${name}`,
  fileExtension: name.split('.')[1],
  isDownloadable,
});

function show(props: Partial<AttachmentListViewProps>) {
  const navigate = vi.fn();
  render(<AttachmentListView attachments={[]} navigation={{ navigate }} {...props} />);
  return navigate;
}

it.each([
  { name: 'site.JPG', type: 'image', button: 'site.JPG' },
  { name: 'talk.mp3', type: 'audio', button: 'Play Audio' },
])('opens $name of a comment alone, in the chat’s viewer', async ({ name, type, button }) => {
  const navigate = show({ attachments: [file(name)], showOnlyPriority: true });
  fireEvent.click(await screen.findByRole('button', { name: button }));
  expect(navigate.mock.calls).toEqual([
    [
      'ChatAttachmentView',
      {
        messageItem: { type, imageUrl: `https://files.example/${name}` },
        userDetails: { name: '', userId: '' },
      },
    ],
  ]);
});

it('keeps the place of a video in a post while the other files are looked at', async () => {
  const attachments = ['a.mp4', 'b.jpg', 'c.jpg', 'd.jpg'].map((name) => file(name));
  show({ attachments, showOnlyPriority: true, apiUrl: AttachmentDocument.DocumentAPIURL.BUZZ });
  const film = document.querySelector('video');
  expect(film).not.toBeNull();
  for (const name of ['b.jpg', 'c.jpg', 'd.jpg']) {
    fireEvent.click(screen.getByRole('button', { name: 'Next' }));
    await screen.findByRole('button', { name });
  }
  expect(document.querySelector('video')).toBe(film);
});

it('a press on a row opens the viewer at that file', () => {
  const attachments = [file('a.pdf'), file('b.mp4')];
  const apiUrl = AttachmentDocument.DocumentAPIURL.BUZZ;
  const navigate = show({ attachments, apiUrl });
  fireEvent.click(screen.getByText('b.mp4'));
  expect(navigate).toHaveBeenCalledWith('AttachmentView', {
    attachmentDetails: { attachments, index: 1, apiUrl },
  });
});

it.each([
  { title: 'downloads', isDownloadable: true, answer: 'granted', downloads: 1, notices: 0 },
  { title: 'does nothing for a file that may not be had', isDownloadable: false, answer: 'granted' },
  { title: 'says what is missing without permission', isDownloadable: true, answer: 'denied', notices: 1 },
] as const)('a row tap $title', async ({ isDownloadable, answer, ...expected }) => {
  const { downloads = 0, notices = 0 } = expected as { downloads?: number; notices?: number };
  const showSnackbar = vi.fn();
  provideNotices({ showAlert: vi.fn(), showSnackbar });
  const request = vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({ storage: answer });
  const download = vi.spyOn(SimpleFileHelper, 'downloadAttachment').mockReturnValue();
  const attachments = [file('a.pdf', isDownloadable)];
  const navigate = show({ attachments, apiUrl: 'x', showDownload: true, downloadOnItemClick: true });
  fireEvent.click(screen.getByText('a.pdf'));
  if (isDownloadable) await waitFor(() => expect(request).toHaveBeenCalled());
  await waitFor(() => expect(download).toHaveBeenCalledTimes(downloads));
  await waitFor(() => expect(showSnackbar).toHaveBeenCalledTimes(notices));
  expect(navigate).not.toHaveBeenCalled();
});
