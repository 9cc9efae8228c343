import { ActivityTypes } from '../activityTypes';
import { urlPart } from '../lib/urlPart';

/** The path of an activity's details. The replay asks for them, because they contain a fresh analytics id. */
export function getApiMethodByActivityType(activityType: unknown, activityId: unknown): string {
  const id = urlPart(activityId);
  switch (Number(activityType)) {
    case ActivityTypes.QUIZ:
      return `api/quiz/getQuizForParticipant?quizId=${id}&isLearner=true`;
    case ActivityTypes.DIGITAL_WHITEBOARD:
      return `api/activity/getDocumentActivityDetails/${id}/false/true`;
    case ActivityTypes.VIDEO:
      return `api/activity/getVideoActivityDetails/${id}/false?secure=true`;
    default:
      return `api/activity/getActivityById/${id}/false`;
  }
}
