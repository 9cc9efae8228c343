import { useRef, useState } from 'react';
import { showSnackbar } from '../../core/notices';
import { AppButton } from '../../ui/AppButton';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomConfirmationModal } from '../../ui/dialogs/BottomConfirmationModal';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { CoachingAddAttachment } from './CoachingAddAttachment';
import { CoachingAttachmentList } from './CoachingAttachmentList';
import type { CoachingFile } from './CoachingFilePicker';

const navigation = fakeNavigation({ navigate: (text: string) => showSnackbar({ text }) });

const samples: CoachingFile[] = [
  { attachmentId: 1, fileName: 'A very good talk with a customer who was not happy at all.mp4' },
  { attachmentId: 2, fileName: 'Checklist.pdf' },
];

function CoachingPieces() {
  const [files, setFiles] = useState(samples);
  const question = useRef<ModalBoxHandle>(null);
  return (
    <>
      <CoachingAddAttachment attachmentFiles={files} setAttachmentFiles={setFiles} />
      <CoachingAttachmentList attachmentFiles={files} setAttachmentFiles={setFiles} navigation={navigation} />
      <AppButton
        buttonNeutral
        title="Question at the foot of the screen"
        onPress={() => question.current?.open()}
      />
      <BottomConfirmationModal
        forwardedRef={question}
        showClose
        title="Leave without saving?"
        message="What you’ve entered will be lost."
        cancelButtonText="Stay"
        submitButtonText="Leave"
        onCancel={() => question.current?.close()}
        onSubmit={() => question.current?.close()}
      />
    </>
  );
}

export const coachingPieces: GallerySection = { title: 'Coaching', Content: CoachingPieces };
