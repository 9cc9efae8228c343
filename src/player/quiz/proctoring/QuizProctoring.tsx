import { type RefObject, useRef, useState } from 'react';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { useLater } from '../../../ui/useLater';
import { useNeededBox } from '../../useNeededBox';
import type { LearnerCameraHandle } from '../QuizAttempt';
import { LearnerCameraView } from './LearnerCameraView';
import { QuizTerminatedView } from './QuizTerminatedView';

interface QuizProctoringProps {
  cameraRef: RefObject<LearnerCameraHandle | null>;
  quizId: number;
  /** Boxes that may be open when the quiz is ended, and are then closed. */
  boxes: RefObject<ModalBoxHandle | null>[];
  onLeave: () => void;
}

/** Time for open boxes to close, in milliseconds: an iPhone can't open another one before that. */
const IOS_DELAY = 750;

/** Shows the camera beside the questions. Ends the quiz if the learner was away from the app for too long. */
export function QuizProctoring({ cameraRef, quizId, boxes, onLeave }: QuizProctoringProps) {
  const terminated = useRef<ModalBoxHandle>(null);
  const later = useLater();
  const [isTerminated, setIsTerminated] = useState(false);
  useNeededBox(isTerminated, () => terminated.current?.open());

  const terminate = () => {
    for (const box of boxes) box.current?.close();
    if (PlatformHelper.isiOS()) later(() => setIsTerminated(true), IOS_DELAY);
    else setIsTerminated(true);
  };
  return (
    <>
      <LearnerCameraView
        ref={cameraRef}
        quizId={quizId}
        onCameraPermissionUnavailable={onLeave}
        onTerminate={terminate}
      />
      <QuizTerminatedView
        modalRef={terminated}
        onClose={() => {
          terminated.current?.close();
          onLeave();
        }}
      />
    </>
  );
}
