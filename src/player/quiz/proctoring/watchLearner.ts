import { steadyTime } from '../../../core/dates/measuredTime';
import { files } from '../../../platform/files';
import { QuizParticipantApi } from '../QuizParticipantApi';
import type { FaceValidation, LearnerPhoto } from './proctoringRequests';

interface WatchOptions {
  quizId: number;
  takePicture: () => Promise<LearnerPhoto>;
  onPicture: (picture: LearnerPhoto) => void;
  onResult: (result: FaceValidation | undefined) => void;
}

const SECOND = 1000;
/** Between one answer and the next picture, less what the answer took. */
const SECONDS_BETWEEN = 5;

/** Has one picture after another judged, until the result is called. A failure is followed by the next try. */
export function watchLearner({ quizId, takePicture, onPicture, onResult }: WatchOptions): () => void {
  let isOn = true;
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Seconds until the next picture. */
  const judge = async (): Promise<number> => {
    const picture = await takePicture().catch(() => null);
    if (!picture) return 1;
    onPicture(picture);
    const askedAt = steadyTime();
    try {
      onResult((await QuizParticipantApi.validateFace(quizId, picture)).response_dict);
    } catch {
      return SECONDS_BETWEEN;
    } finally {
      files.delete(picture.uri).catch(() => undefined);
    }
    const taken = Math.floor((steadyTime() - askedAt) / SECOND);
    return Math.max(SECONDS_BETWEEN - taken, 0);
  };
  const goOn = async () => {
    const seconds = await judge();
    if (isOn) timer = setTimeout(() => void goOn(), seconds * SECOND);
  };
  void goOn();
  return () => {
    isOn = false;
    clearTimeout(timer);
  };
}
