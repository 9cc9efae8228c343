import { useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { showSnackbar } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomConfirmationModal } from '../../ui/dialogs/BottomConfirmationModal';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import type { CoachingSession } from '../CoachingAPIHelper';
import { CoachingAddAttachment } from './CoachingAddAttachment';
import { CoachingAttachmentList } from './CoachingAttachmentList';
import type { CoachingFile } from './CoachingFilePicker';
import { CoachingHistoryDetailedView } from './history/CoachingHistoryDetailedView';
import { fetchCoachings } from './learner/fetchCoachings';

const navigation = { navigate: (text: string) => showSnackbar({ text }) };

const samples: CoachingFile[] = [
  { attachmentId: 1, fileName: 'A very good talk with a customer who was not happy at all.mp4' },
  { attachmentId: 2, fileName: 'Checklist.pdf' },
];

/** The newest coaching of whoever has signed in here last. */
function LearnerCoaching() {
  const [coachingData, setCoachingData] = useState<CoachingSession>();
  const box = useRef<ModalBoxHandle>(null);
  const open = async () => {
    const [newest] = await fetchCoachings(AppHelper.getAppUser()?.userId ?? 0).catch(() => []);
    if (!newest) {
      showSnackbar({ text: 'Sign in as somebody who is coached, such as wei.' });
      return;
    }
    setCoachingData(newest);
    box.current?.open();
  };
  return (
    <>
      <AppButton buttonNeutral title="A coaching to accept" onPress={open} />
      <AppModalBox ref={box} swipeToClose backButtonClose backdropPressToClose style={styles.box}>
        <CoachingHistoryDetailedView
          isUserView
          navigation={navigation}
          coachingData={coachingData}
          renderLernerHeader={() => (
            <AppText type={TextType.BOLD}>{`From ${coachingData?.coachUserName}`}</AppText>
          )}
          onCloseModal={() => box.current?.close()}
          openModal={() => box.current?.open()}
        />
      </AppModalBox>
    </>
  );
}

function CoachingPieces() {
  const [files, setFiles] = useState(samples);
  const question = useRef<ModalBoxHandle>(null);
  return (
    <>
      <CoachingAddAttachment attachmentFiles={files} setAttachmentFiles={setFiles} />
      <CoachingAttachmentList attachmentFiles={files} setAttachmentFiles={setFiles} navigation={navigation} />
      <LearnerCoaching />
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

const styles = AppStyleSheet.create({ box: { width: '92%', height: '85%', overflow: 'hidden' } });
