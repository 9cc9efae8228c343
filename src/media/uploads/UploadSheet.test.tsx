import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { isEventOverScreens } from '../../ui/isEventOverScreens';
import { completeUpload } from './requests';
import { UploadSheet } from './UploadSheet';
import { uploadInChunks } from './uploadInChunks';

vi.mock('./uploadInChunks', () => ({ uploadInChunks: vi.fn() }));
vi.mock('./requests', () => ({ completeUpload: vi.fn(async () => ({ attachmentId: 5 })) }));

const server = fakeServer();

it.each(['another screen', 'a live event'])('lets %s be used, while the upload goes on', async (cover) => {
  const { navigation } = fakeStack('Module');
  const setCovered = (isCovered: boolean) =>
    act(() => {
      if (cover === 'a live event') isEventOverScreens.set(isCovered);
      else if (isCovered) navigation.push('Module');
      else navigation.popToTop();
    });
  const sending: PromiseWithResolvers<any>[] = [];
  vi.mocked(uploadInChunks).mockImplementation(() => {
    sending.push(Promise.withResolvers());
    return sending.at(-1)!.promise;
  });
  const sheet = createRef<ModalBoxHandle>();
  const onClosed = vi.fn();
  const onUploadComplete = vi.fn(() => sheet.current?.close());
  render(
    <NavigationContext value={navigation}>
      <UploadSheet
        ref={sheet}
        box={{ onClosed, animationDuration: 10 }}
        fileResponse={{ uri: 'blob:x', fileName: 'plan.pdf' }}
        onUploadComplete={onUploadComplete}
      />
    </NavigationContext>,
  );
  const hasGone = () => waitFor(() => expect(screen.queryByText('plan.pdf')).toBeNull());
  act(() => sheet.current?.open());
  fireEvent.click(await screen.findByLabelText('Upload'));

  setCovered(true);
  await hasGone();
  sending[0].reject(new Error('refused'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledOnce());

  setCovered(false);
  fireEvent.click(await screen.findByLabelText('Upload'));
  setCovered(true);
  await hasGone();
  expect(onClosed).not.toHaveBeenCalled();
  sending[1].resolve({ record: {}, uploadToken: '' });
  await waitFor(() => expect(onClosed).toHaveBeenCalledOnce());
  expect(onUploadComplete).toHaveBeenCalledOnce();
  expect(completeUpload).toHaveBeenCalled();

  setCovered(false);
  expect(screen.queryByText('plan.pdf')).toBeNull();
  // The next file gets an upload of its own.
  act(() => sheet.current?.open());
  fireEvent.click(await screen.findByLabelText('Upload'));
  expect(sending).toHaveLength(3);
});
