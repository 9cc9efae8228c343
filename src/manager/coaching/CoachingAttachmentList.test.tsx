import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { CoachingAttachmentList } from './CoachingAttachmentList';

it('removes the chosen one of two files with the same name', async () => {
  const files = [1, 2].map((attachmentId) => ({ attachmentId, fileName: 'note.mp3' }));
  const setAttachmentFiles = vi.fn();
  render(
    <CoachingAttachmentList
      attachmentFiles={files}
      setAttachmentFiles={setAttachmentFiles}
      navigation={fakeNavigation()}
    />,
  );
  fireEvent.click(screen.getAllByLabelText(/Delete/)[1]);
  expect(setAttachmentFiles).not.toHaveBeenCalled();
  fireEvent.click(await screen.findByTestId('bottom-confirmation-submit'));
  expect(setAttachmentFiles).toHaveBeenCalledWith([files[0]]);
});
