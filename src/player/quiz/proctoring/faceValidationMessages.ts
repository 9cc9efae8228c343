import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { FaceValidation } from './proctoringRequests';

type Sight = keyof FaceValidation;

/** What the learner reads if a picture shows something forbidden or not the learner's face. */
export function faceValidationMessages(): Record<Sight, string> {
  const { quiz } = CurrentLanguage.Language.activity;
  return {
    book: quiz.proctoredWarningBook,
    cellPhone: quiz.proctoredWarningDevices,
    faceMatched: quiz.proctoredWarningNoFace,
    multiplePerson: quiz.proctoredWarningMultipleFace,
  };
}

const sights: Sight[] = ['book', 'cellPhone', 'faceMatched', 'multiplePerson'];

/** The warning for a picture; null if nothing is wrong or the result is empty. */
export function warningOf(result: FaceValidation | null | undefined): string | null {
  if (!result || Object.keys(result).length === 0) return null;
  const messages = faceValidationMessages();
  const broken = sights.filter((sight) => (sight === 'faceMatched' ? !result[sight] : result[sight]));
  if (broken.length === 0) return null;
  const { warningText } = CurrentLanguage.Language.common.alert;
  return `${warningText}: ${broken.map((sight) => messages[sight]).join(' | ')}`;
}
