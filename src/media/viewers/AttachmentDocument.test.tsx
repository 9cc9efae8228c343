import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { session } from '../../core/session/session';
import { holdBlob } from '../../platform/heldBlobs';
import { queryClient } from '../../ui/lists/queryClient';
import { AttachmentDocument } from './AttachmentDocument';
import * as requests from './requests';

vi.mock('../../ui/WebPage', () => ({ WebPage: () => 'a web page' }));

afterEach(() => queryClient.clear());
const server = fakeServer();

const { BUZZ } = AttachmentDocument.DocumentAPIURL;
const web = 'https://files.example/7';
const listed = (...pageUrls: string[]) => pageUrls.map((pageUrl) => ({ pageUrl }));

it.each([
  { file: `${web}.jpg`, apiUrl: BUZZ, pages: null, shown: '1 of' },
  { file: 'vs:vid', apiUrl: BUZZ, pages: listed(`${web}-1.png`, `${web}-2.png`), shown: '1 of' },
  // The file's server forbids scripts to fetch it.
  { file: `${web}.pdf`, apiUrl: '', pages: null, shown: 'Open file' },
  { file: `${web}.docx`, apiUrl: '', pages: null, shown: 'Download' },
  // The server can't convert a file with a password: it lists the file itself as the only page.
  { file: `${web}.docx`, apiUrl: BUZZ, pages: listed(`${web}.docx?v=1`), shown: 'Download' },
])('$file, listed as $pages, shows $shown', async ({ file, apiUrl, pages, shown }) => {
  const ask = vi.spyOn(requests, 'fetchAttachmentPages').mockResolvedValue(pages);
  const fileExtension = file.split('.').at(-1);
  render(
    <AttachmentDocument
      apiUrl={apiUrl}
      attachment={{ attachmentId: 7, consumableUrl: file, fileExtension }}
    />,
  );
  await screen.findByText(shown);
  expect(ask).toHaveBeenCalledTimes(pages ? 1 : 0);
});

it.each([
  ['kept', () => holdBlob(new Blob(['<script>1</script>'], { type: 'text/html' }))],
  ['remote', () => `${web}.pdf`],
])('shows a %s file as a PDF, even if it contains a web page', async (_, place) => {
  server.answer('7.pdf', '<script>1</script>');
  const consumableUrl = place();
  const open = vi.spyOn(URL, 'createObjectURL');
  render(<AttachmentDocument apiUrl="" attachment={{ consumableUrl, fileExtension: 'pdf' }} />);
  await screen.findByText('a web page');
  expect(open.mock.calls.map(([file]) => (file as Blob).type)).toEqual(['application/pdf']);
});

it('opens a PDF outside the app on phones, whose browsers show only the first page in a frame', async () => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: false } as MediaQueryList);
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  render(<AttachmentDocument apiUrl="" attachment={{ consumableUrl: `${web}.pdf`, fileExtension: 'pdf' }} />);
  fireEvent.click(await screen.findByText('Open file'));
  expect(open.mock.calls[0][0]).toBe(`${web}.pdf`);
});

it('shows an error when the server answers with something else than pages', async () => {
  vi.spyOn(session, 'getOnlineStatus').mockReturnValue(true);
  server.answer('getBuzzPostAttachmentPages', { message: 'not a list' });
  render(<AttachmentDocument apiUrl={BUZZ} attachment={{ attachmentId: 7, fileExtension: 'pptx' }} />);
  expect(await screen.findByText(/couldn’t be loaded/)).toBeTruthy();
});

it('shows an error instead of an endless spinner when no pages come, and loads again at a press', async () => {
  vi.spyOn(session, 'getOnlineStatus').mockReturnValue(true);
  vi.spyOn(requests, 'fetchAttachmentPages')
    .mockRejectedValueOnce({ status: 500 })
    .mockResolvedValueOnce([])
    .mockResolvedValue(listed('/a.png'));
  render(<AttachmentDocument apiUrl={BUZZ} attachment={{ attachmentId: 7, fileExtension: 'pptx' }} />);
  for (const text of [/went wrong/, /couldn’t be loaded/]) {
    await screen.findByText(text);
    fireEvent.click(screen.getByText('Try again'));
  }
  await screen.findByText('1 of');
});
