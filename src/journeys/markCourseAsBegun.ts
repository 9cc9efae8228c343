import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { showFailureBriefly } from '../core/showFailure';
import { setInProgressForMOOCModule } from './requests';

/** An outside partner's course counts as begun once it is opened; one that has begun rejects. */
export async function markCourseAsBegun(course: {
  moduleId: number | string;
  currUserCompletion: number;
}): Promise<true | undefined> {
  if (course.currUserCompletion !== 0) return Promise.reject();
  try {
    await setInProgressForMOOCModule(course.moduleId);
  } catch {
    showFailureBriefly(inOwnTerms(CurrentLanguage.Language.journey.updateModuleProgress));
    return undefined;
  }
  course.currUserCompletion = 1;
  return true;
}
