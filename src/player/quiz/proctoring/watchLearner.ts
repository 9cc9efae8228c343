import { monotonicTime } from '../../../core/dates/measuredTime';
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
/** Seconds from one picture to the next, including the time that its check takes. */
const SECONDS_BETWEEN = 5;

/**
 * Takes pictures of the learner and has the server check them, until the returned function is called. Goes on
 * after failures.
 */
export function watchLearner({ quizId, takePicture, onPicture, onResult }: WatchOptions): () => void {
  let isOn = true;
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Checks one picture and returns the seconds until the next one. */
  const judge = async (): Promise<number> => {
    const picture = await takePicture().catch(() => null);
    if (!picture) return 1;
    if (isOn) onPicture(picture);
    const askedAt = monotonicTime();
    try {
      const { response_dict: result } = await QuizParticipantApi.validateFace(quizId, picture);
      if (isOn) onResult(result);
    } catch {
      return SECONDS_BETWEEN;
    } finally {
      files.delete(picture.uri).catch(() => undefined);
    }
    const taken = Math.floor((monotonicTime() - askedAt) / SECOND);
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
