import { act, render, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import type { FilePickerViewProps } from '../../media/pickers/FilePickerView';
import type { UploadSheetProps } from '../../media/uploads/UploadSheet';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { WebAppHostProps } from '../WebAppHost';
import { FLEWebExternalPageView } from './FLEWebExternalPageView';

const shown = vi.hoisted(() => ({
  host: {} as WebAppHostProps,
  picker: {} as FilePickerViewProps,
  upload: null as UploadSheetProps | null,
  post: vi.fn(),
}));
vi.mock('../WebAppHost', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebAppHost: (props: WebAppHostProps) => {
      shown.host = props;
      useImperativeHandle(props.ref, () => ({ post: shown.post }) as any);
      return props.children;
    },
  };
});
vi.mock('../../media/pickers/FilePickerView', () => ({
  FilePickerView: (props: FilePickerViewProps) => {
    shown.picker = props;
    return null;
  },
}));
vi.mock('../../media/uploads/UploadSheet', () => ({
  UploadSheet: (props: UploadSheetProps) => {
    shown.upload = props;
    return null;
  },
}));

const server = fakeServer({ FleMobileWebUrl: 'https://forms.test/' });

function open(params: object = {}) {
  signInWith({}, { userId: 7 });
  shown.upload = null;
  const route = { key: 'page', name: '', params } as any;
  render(<FLEWebExternalPageView navigation={fakeNavigation()} route={route} />);
}

test.each([
  ['all open forms', {}, 'actioncenter'],
  ['the form of a link', { isFromDeepLinking: true, formData: 'response/a' }, 'response/a'],
  ['all, for a link without a form', { isFromDeepLinking: true, formData: '' }, 'actioncenter'],
  ['all, when no link led here', { formData: 'response/a' }, 'actioncenter'],
])('shows %s', async (_, params, page) => {
  open(params);
  const reply = await shown.host.replies.FLE_WEB_LOADED();
  expect(reply).toMatchObject({ type: 'FLE_WEB_DATA_REQUEST', message: { feature: 'forms', page } });
  // Services that the tenant lacks are left out, not null.
  expect(JSON.stringify(reply)).not.toContain('approvalWorkflowApiUrl');
});

const ask = (message: object) =>
  act(async () => shown.host.handlers!.FORM_FILE_UPLOAD_REQUEST({ type: '', message }));
const pick = (size: number) => {
  const response = { uri: 'file:///a.pdf', fileName: 'a.pdf', fileSize: size * 1024 * 1024 };
  return act(async () => shown.picker.onFileStatusChange({ id: 'files', response }));
};

test('a form gets the file that it asked for, and none that is too large', async () => {
  open();
  await ask({ fileElementPayload: { id: 4 }, maxFileSize: 2, supportedFileFormats: ['.PDF', '.Jpg'] });
  expect(shown.picker.allowedFileTypes).toEqual(['pdf', 'jpg']);
  await pick(3);
  expect(server.showSnackbar).toHaveBeenCalledOnce();
  expect(shown.upload).toBeNull();

  await pick(2);
  await waitFor(() => expect(shown.upload).not.toBeNull());
  act(() => shown.upload?.onUploadComplete?.({ url: 'https://x.test/a.pdf' }));
  expect(shown.post.mock.calls).toEqual([
    [
      {
        type: 'CAPTURE_FORM_FILE_UPLOAD',
        message: {
          file: { url: 'https://x.test/a.pdf', referenceFileUrl: 'https://x.test/a.pdf' },
          element: { id: 4 },
        },
      },
    ],
  ]);
});

test('a form that sets no limits takes any file', async () => {
  open();
  await ask({ fileElementPayload: { id: 5 }, maxFileSize: null });
  expect(shown.picker.allowedFileTypes).toEqual([]);
  await pick(300);
  expect(shown.upload).not.toBeNull();
});
