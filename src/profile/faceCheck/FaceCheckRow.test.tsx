import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { ApprovalStatus } from '../ApprovalStatus';
import { FaceVerificationApi } from '../FaceVerificationApi';
import { FaceCheckRow } from './FaceCheckRow';

let finishUpload = () => {};
vi.mock('./FaceCaptureView', () => ({
  FaceCaptureView({ onUploadComplete }: { onUploadComplete: () => void }) {
    finishUpload = onUploadComplete;
    return null;
  },
}));
const server = fakeServer({ quizMicroServiceAPIUrl: 'https://quiz.test/' });

it('asks for no second photo while the server still returns the status from before', async () => {
  signInWith({}, { userId: 5 });
  vi.spyOn(ApplicationSettingsHelper, 'isProctoredAssessmentEnabled', 'get').mockReturnValue(true);
  const { PENDING_CAPTURE, PENDING_VERIFICATION } = ApprovalStatus;
  server.answer('identityverifications', () => ({ verificationStatus: PENDING_CAPTURE, imageUrl: '' }));
  render(<FaceCheckRow height={70} canBeginFaceCaptureDirectly={false} onBegun={() => undefined} />);
  fireEvent.click(await screen.findByTestId('face-prompt-close'));
  await waitFor(() => expect(screen.queryByTestId('face-prompt-close')).toBeNull());

  const sent = { verificationStatus: PENDING_VERIFICATION, imageUrl: 'https://files.test/1.jpg' };
  await FaceVerificationApi.modifyProctoredIdentityVerificationStatus(sent);
  await act(async () => finishUpload());
  await screen.findByText('Your photo is waiting for approval');
  expect(screen.queryByTestId('face-prompt-close')).toBeNull();
});
