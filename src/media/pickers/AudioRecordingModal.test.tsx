import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { files } from '../../platform/files';
import { type AudioRecording, startRecording } from '../../platform/recorder';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AudioRecordingModal } from './AudioRecordingModal';

vi.mock('../../platform/recorder', () => ({ startRecording: vi.fn() }));

const path = '/documents/AudioFile-1.aac';

async function open() {
  const stop = vi.fn(async () => path);
  let begin = () => {};
  vi.mocked(startRecording).mockImplementation(
    ({ onProgress }) =>
      new Promise<AudioRecording>((resolve) => {
        begin = () => {
          resolve({ stop });
          onProgress?.(500);
        };
      }),
  );
  vi.spyOn(files, 'delete').mockResolvedValue();
  const sheet = createRef<ModalBoxHandle>();
  const onFileStatusChange = vi.fn();
  const { unmount } = render(
    <AudioRecordingModal forwardedRef={sheet} audioPath={path} onFileStatusChange={onFileStatusChange} />,
  );
  await act(async () => sheet.current?.open());
  const press = (title: string) => act(async () => void fireEvent.click(screen.getByLabelText(title)));
  return { stop, onFileStatusChange, unmount, press, begin: () => act(async () => begin()) };
}

it('hands over the recording even if "Done" is pressed before the microphone has started', async () => {
  const { press, begin, onFileStatusChange } = await open();
  await press('Start');
  await press('Done');
  expect(onFileStatusChange).not.toHaveBeenCalled();
  await begin();
  expect(onFileStatusChange).toHaveBeenCalledExactlyOnceWith({
    response: { uri: path, fileName: 'AudioFile_1.aac', type: 'audio/mpeg' },
  });
});

it('keeps a recording that is under way when a notification is tapped', async () => {
  const { press, begin, stop, onFileStatusChange } = await open();
  await press('Start');
  await begin();
  act(() => void AppEvents.fire('screen:makeRoom'));
  // A box takes 250 ms to close.
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  expect([stop, onFileStatusChange].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  await press('Done');
  expect(onFileStatusChange.mock.calls[0][0].response.uri).toBe(path);
});

it.each(['Cancel', 'leaving', 'a notification that closes the box'])(
  'deletes the recording after %s, even if it starts only then',
  async (way) => {
    const { press, begin, stop, unmount, onFileStatusChange } = await open();
    await press('Start');
    if (way === 'Cancel') await press('Cancel');
    else if (way === 'leaving') unmount();
    else {
      act(() => void AppEvents.fire('screen:makeRoom'));
      await waitFor(() => expect(onFileStatusChange).toHaveBeenCalled());
    }
    await begin();
    expect(stop).toHaveBeenCalledTimes(1);
    expect(files.delete).toHaveBeenCalledWith(path);
    expect(onFileStatusChange.mock.calls).toEqual(
      way === 'leaving' ? [] : [[{ error: true, customReason: 0 }]],
    );
  },
);
