import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { withQuery } from '../core/lib/withQuery';
import { type AjaxFailure, MethodTypes } from '../core/requests/AjaxCaller';
import { expectList, expectReply } from '../core/requests/expectReply';
import { getJson, type MoreOptions, postJson, requestText } from '../core/requests/request';
import { sendKeepalive } from '../core/requests/sendKeepalive';
import { throwIfRefused } from '../core/requests/throwIfRefused';

export interface AssessmentSummary {
  assessmentId: number;
  assessmentName: string;
  moduleName: string;
  reporteesAttempted: number;
  reporteesEvaluated: number;
}

export interface AssessmentHistoryEntry extends Omit<AssessmentSummary, 'reporteesEvaluated'> {
  lastEvaluatedOn?: string | null;
}

export interface UserEvaluation {
  userId: number;
  userName: string;
  profilePic?: string;
  /** One of `AssessmentFeedbackStatus`. */
  completionStatus: number;
  enrolledOn?: string | null;
  reattemptCount: number;
}

export interface QuestionEvaluation {
  questionId: number;
  questionName: string;
  learnerAttempted: number;
  reporteesEvaluated: number;
}

export interface ScoreSheet {
  userId: number;
  userName: string;
  profilePic?: string;
  questions: { questionId: number; questionName: string; score?: number | null }[];
}

/** One grading criterion. The whole record is passed on to the web app. */
export interface RubricElement {
  rubricId: number;
  rubricDefinition: string;
  targetScore: number;
  weightage: number;
  score?: number | string | null;
}

/** One page of results; `totalCount` counts those of all pages. */
type PageOf<Field extends string, Row> = { [Key in Field]?: Row[] } & { totalCount: number };

interface PageOptions {
  searchText?: string;
  offset?: number;
  fetchCount?: number;
}

const api = (path: string) => AppHelper.getApiUrl(`api/assignment/${path}`);

const ask = <Reply>(path: string, query: Record<string, string | number | boolean>) =>
  expectReply<Reply>(getJson(api(withQuery(path, query))));

const FIRST_PAGE = { fetchCount: 10, offset: 0, searchText: '' };

/** Requests for the answers that learners give to assignments, and for their evaluation. */
export const AssignmentAPIHelper = {
  /** Whether any answer waits for an evaluation. Rejects with `false` when the request fails. */
  getPendingFeedbacksCount: async (): Promise<boolean> => {
    const path = 'api/assignment/feedbacks/pending/checkexistence';
    const { MODULAR_MONOLITH } = AppHelper.MicroServiceTypes;
    try {
      return await expectReply(getJson(AppHelper.getMicroServiceUrl(MODULAR_MONOLITH, path)));
    } catch {
      throw false;
    }
  },

  getAssignmentFeedbacks: ({ isHistory = false, ...page }: PageOptions & { isHistory?: boolean } = {}) =>
    ask<PageOf<'assessmentFeedback', AssessmentSummary> & PageOf<'feedbackHistory', AssessmentHistoryEntry>>(
      'getAssignmentFeedback',
      {
        fetchTotal: true,
        isHistoryData: isHistory,
        ...FIRST_PAGE,
        ...page,
        orderBy: '',
        orderByType: 'asc',
      },
    ),

  getDetailedAssignmentFeedback: ({
    assessmentId,
    isByUser = false,
    ...page
  }: PageOptions & { assessmentId: number; isByUser?: boolean }) =>
    ask<PageOf<'userEvaluations', UserEvaluation> & PageOf<'questionEvaluations', QuestionEvaluation>>(
      'getDetailedFeedback',
      {
        fetchTotal: true,
        assignmentId: assessmentId,
        byUser: isByUser,
        ...FIRST_PAGE,
        ...page,
        orderBy: '',
        orderByType: 'asc',
      },
    ),

  getAssignmentScoreSheet: ({ assessmentId, ...page }: PageOptions & { assessmentId: number }) =>
    ask<PageOf<'scoreSheets', ScoreSheet>>('getScoreSheet', {
      assignmentId: assessmentId,
      offset: 0,
      fetchCount: 10,
      fetchTotal: true,
      orderBy: '',
      orderByType: '',
      searchText: '',
      ...page,
    }),

  getAssignmentQuestionRubrics: (questionId: number) =>
    expectList(ask<RubricElement[]>('getAssignmentQuestionRubrics', { questionId })),

  /** The signed-in learner's own assignment, or null if there is none. */
  getAssignmentActivityDetails: async (
    activityId: number,
    more?: MoreOptions,
  ): Promise<Record<string, any> | null> => {
    const { userId } = AppHelper.getAppUser();
    const path = `getStudentAssignment/${urlPart(activityId)}/false/${urlPart(userId)}`;
    const record = await getJson<Record<string, any> | null>(api(path), more);
    throwIfRefused(record);
    return record;
  },

  /** Resolves with the reply's text, if any. Set `isLastMoment` while the browser closes the page. */
  saveParticipantAssignmentResponse: async (response: object, isLastMoment = false): Promise<string> => {
    const request = {
      serviceUrl: api('saveParticipantAssignmentResponse'),
      parameterString: JSON.stringify(response),
    };
    if (isLastMoment) {
      try {
        return await sendKeepalive(request);
      } catch (failure) {
        // No status means that the browser refused to send, as it does with long texts: send normally.
        if ((failure as AjaxFailure).status) throw failure;
      }
    }
    return requestText({ ...request, callType: MethodTypes.POST });
  },

  /** Resolves with the reply's text. */
  deleteFileAttachment: ({ attachmentId }: { attachmentId: number | string }): Promise<string> =>
    requestText({
      serviceUrl: api(`deleteFileAttachment/${urlPart(attachmentId)}`),
      callType: MethodTypes.GET,
    }),

  /** Opens an assignment for another attempt. */
  resetAssignmentForReattempt: (assignmentId: number): Promise<unknown> =>
    postJson(api(`${urlPart(assignmentId)}/reset`)),
};
