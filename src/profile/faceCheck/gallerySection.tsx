import { useRef } from 'react';
import { showSnackbar } from '../../core/notices';
import { buildSettings } from '../../platform/buildSettings';
import { AppButton } from '../../ui/AppButton';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { ApprovalStatus } from '../ApprovalStatus';
import { QuizProctoredNotAvailableView } from '../QuizProctoredNotAvailableView';
import { FacialVerificationInputView } from './FacialVerificationInputView';
import { ProctoredUploadedFaceView } from './ProctoredUploadedFaceView';

function FaceCheckPieces() {
  const prompt = useRef<ModalBoxHandle>(null);
  const photo = useRef<ModalBoxHandle>(null);
  return (
    <>
      {Object.values(ApprovalStatus).map((verificationStatus) => (
        <FacialVerificationInputView
          key={verificationStatus}
          config={{ label: 'Photo of your face' }}
          height={60}
          identityStatus={{ verificationStatus, reason: 'There’s a shadow over your eyes.' }}
          onStartCapturing={() => prompt.current?.open()}
          onViewImage={() => photo.current?.open()}
        />
      ))}
      <AppButton buttonNeutral title="Ask for a photo" onPress={() => prompt.current?.open()} />
      <QuizProctoredNotAvailableView
        forwardedRef={prompt}
        onClose={() => showSnackbar({ text: 'Not now' })}
        onBegin={() => prompt.current?.close()}
      />
      <ProctoredUploadedFaceView
        forwardedRef={photo}
        url={`${buildSettings.ASSET_STORE_URL}/people/101.svg`}
      />
    </>
  );
}

export const faceCheckPieces: GallerySection = { title: 'Face verification', Content: FaceCheckPieces };
