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
    () =>
      new Promise<AudioRecording>((resolve) => {
        begin = () => resolve({ stop });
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

it.each(['Cancel', 'leaving', 'a notice that closes the box'])(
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
