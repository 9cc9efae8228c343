import { useEffect, useEffectEvent, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useLoad } from '../../ui/lists/useLoad';
import { useLater } from '../../ui/useLater';
import { useScreenInFront } from '../../ui/useScreenInFront';
import { ApprovalStatus } from '../ApprovalStatus';
import { FaceVerificationApi } from '../FaceVerificationApi';
import { QuizProctoredNotAvailableView } from '../QuizProctoredNotAvailableView';
import { FaceCaptureView } from './FaceCaptureView';
import { FacialVerificationInputView } from './FacialVerificationInputView';
import { ProctoredUploadedFaceView } from './ProctoredUploadedFaceView';

interface FaceCheckRowProps {
  height: number;
  /** Opens the camera at once. `onBegun` then has to set this to false. */
  canBeginFaceCaptureDirectly: boolean;
  onBegun: () => void;
}

/** Gives the prompt time to close before the camera opens, in milliseconds. */
const PAUSE = 800;
const PHOTO_WANTED: number[] = [ApprovalStatus.PENDING_CAPTURE, ApprovalStatus.REQUEST_UPDATE];

/** A profile row with the status of the learner's photo for proctored quizzes, to view or replace it. */
export function FaceCheckRow({ height, canBeginFaceCaptureDirectly, onBegun }: FaceCheckRowProps) {
  const prompt = useRef<ModalBoxHandle>(null);
  const capture = useRef<ModalBoxHandle>(null);
  const viewer = useRef<ModalBoxHandle>(null);
  const later = useLater();
  const { data: identity, refresh } = useLoad({
    key: ['faceVerification', AppHelper.getAppUser().userId],
    load: FaceVerificationApi.getFaceVerificationStatusForProctored,
    isEnabled: ApplicationSettingsHelper.isProctoredAssessmentEnabled,
  });
  useAppEvent('faceVerification:reviewed', () => void refresh());

  const ask = useEffectEvent(() => {
    if (!identity) return;
    if (canBeginFaceCaptureDirectly) {
      capture.current?.open();
      onBegun();
    } else if (PHOTO_WANTED.includes(identity.verificationStatus)) prompt.current?.open();
  });
  // The prompt must not cover another screen: it waits until the learner comes back.
  const isInFront = useScreenInFront();
  const answered = useRef<typeof identity>(undefined);
  useEffect(() => {
    // Ask only once for each reply of the server.
    if (!isInFront || answered.current === identity) return;
    answered.current = identity;
    ask();
  }, [identity, isInFront]);
  // The notification that asks for a photo may arrive while the profile is already open.
  useEffect(() => {
    if (canBeginFaceCaptureDirectly) ask();
  }, [canBeginFaceCaptureDirectly]);

  if (!identity) return null;
  return (
    <>
      <FacialVerificationInputView
        config={{ label: CurrentLanguage.Language.profile.faceVerification }}
        height={height}
        identityStatus={identity}
        onStartCapturing={() => capture.current?.open()}
        onViewImage={() => viewer.current?.open()}
      />
      <QuizProctoredNotAvailableView
        forwardedRef={prompt}
        onClose={() => {}}
        onBegin={() => {
          prompt.current?.close();
          later(() => capture.current?.open(), PAUSE);
        }}
      />
      <FaceCaptureView forwardedRef={capture} onUploadComplete={() => void refresh()} />
      <ProctoredUploadedFaceView forwardedRef={viewer} url={identity.imageUrl} />
    </>
  );
}
