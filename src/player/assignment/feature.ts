import { ActivityTypes } from '../../core/activityTypes';
import type { FileAttachment } from '../../media/FileAttachment';
import type { Feature } from '../../shell/registry';
import type { GradeReceived } from './AssignmentQuestionResponse';

declare module '../../shell/routes' {
  interface Routes {
    ASSIGNMENT_FEEDBACK_VIEW: {
      gradeReceived: GradeReceived;
      maxPoint?: number | string | null;
      questionId: number;
      feedbackAttachments?: FileAttachment[];
      allowGrading: boolean;
    };
  }
}

/** Assignments: questions that learners answer with texts and files, and the evaluators' feedback. */
export const assignment: Feature = {
  screens: {
    ASSIGNMENT_FEEDBACK_VIEW: {
      load: async () => (await import('./feedback/AssignmentFeedbackView')).AssignmentFeedbackView,
      header: { headerShown: false },
    },
  },
  players: {
    [ActivityTypes.ASSIGNMENT]: {
      load: async () => (await import('./AssignmentActivityView')).AssignmentActivityView,
    },
  },
};
