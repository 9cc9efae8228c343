import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { showFailureBriefly } from '../core/showFailure';
import { setInProgressForMOOCModule } from './requests';

/**
 * Reports to the server that the learner opened a partner's course; rejects if the course had begun before.
 */
export async function markCourseAsBegun(course: {
  moduleId: number | string;
  currUserCompletion: number;
}): Promise<true | undefined> {
  if (course.currUserCompletion !== 0) return Promise.reject();
  try {
    await setInProgressForMOOCModule(course.moduleId);
  } catch {
    showFailureBriefly(fillTerms(CurrentLanguage.Language.journey.updateModuleProgress));
    return undefined;
  }
  course.currUserCompletion = 1;
  return true;
}
