import { AppHelper } from '../core/AppHelper';
import { withList } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import { withQuery } from '../core/lib/withQuery';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { expectReply } from '../core/requests/expectReply';
import { getJson, postJson, requestJson } from '../core/requests/request';
import { sendCommand } from '../core/requests/sendCommand';
import { throwIfRefused, throwIfStatusFalse } from '../core/requests/throwIfRefused';
import type {
  OJTStatus,
  OJTVerificationCodeAction,
  OJTVerificationCodeType,
  OJTVerificationResult,
} from './ojtVocabulary';

type Id = number | string;

/** How many on-the-job trainings somebody takes, and how many they conduct. */
export interface OJTCounts {
  current: { take: number; conduct: number };
  history: { take: number; conduct: number };
}

/** One on-the-job training of one learner. */
export interface OJT {
  id: Id;
  name: string;
  evaluationId: Id;
  evaluateeId: Id;
  evaluatorId: Id;
  /** The learner's name. */
  userName: string;
  evaluatorName: string;
  status: OJTStatus;
  toDisableAction?: boolean;
  assignedOn?: string | null;
  completedOn?: string | null;
  reattemptOn?: string | null;
  dueDate?: string | null;
  dueInDays?: number;
  attemptCount?: number;
  /** In per cent; only for a graded training. */
  score?: number | null;
  attemptResult?: boolean | null;
  passSetting?: { isGrading?: boolean; passCriteria?: number };
  /** How much of the training's check list is done, in per cent. */
  completionProgress?: number;
  venue?: string;
  objectives?: string;
}

/** The code that the learner tells the evaluator, to start or to end a training. */
export interface LiveCode {
  otp: number | string;
  name: string;
  conductedBy?: string | null;
}

export interface OJTCompletionDetails {
  passResult: boolean;
  passPercentage?: number | string | null;
}

const OJTApiPaths = {
  OJT_COUNT: '/count',
  VERIFICATION_CODES: '/verificationcodes',
  RESET_PROGRESS: '/reset-progress',
  MARK_AS_COMPLETE: '/evaluations/completion',
  EVALUATIONS: '/evaluations',
  AUDIENCES: '/audiences',
} as const;

const urlOf = (path: string, query: Record<string, unknown> = {}) =>
  withQuery(AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.OJT, path), query);

/** The requests to the service of on-the-job trainings. */
export const OJTAPIHelper = {
  async ojtCount(): Promise<OJTCounts> {
    const counts = await expectReply<OJTCounts>(getJson(urlOf(OJTApiPaths.OJT_COUNT)));
    return counts.current && counts.history ? counts : Promise.reject();
  },

  /** With an empty `status`, all trainings that are still open. */
  async ojtList(
    type: string,
    offset: number,
    fetchCount: number,
    searchText: string,
    status: OJTStatus | '',
  ) {
    const asked = getJson<{ data: OJT[]; isTruncated: boolean } | null>(
      urlOf('', { type, offset, fetchCount, searchText, status }),
    );
    return withList(await expectReply(asked), 'data');
  },

  getOjtDetails: (ojtId: Id) => expectReply<any>(getJson(urlOf(`/${urlPart(ojtId)}`))),

  /** GENERATE has a code shown to the learner; VERIFY checks the code that the evaluator has entered. */
  verificationCodes: async (
    ojtId: Id,
    codeType: OJTVerificationCodeType,
    action: OJTVerificationCodeAction,
    evaluateeId: Id,
    body: { code?: number } = { code: 0 },
  ) => {
    const place = [codeType, action, evaluateeId].map(urlPart).join('/');
    const url = urlOf(`/${urlPart(ojtId)}${OJTApiPaths.VERIFICATION_CODES}/${place}`);
    const reply = await expectReply<{ result?: OJTVerificationResult }>(postJson(url, body));
    // A wrong code isn't a failure here: the caller has a text for each `result`.
    if (!reply.result) throwIfRefused(reply);
    return reply;
  },

  /** The signed-in learner's code, or null. The app asks every few seconds, so failures raise no alert. */
  getVerificationCodes: async () => {
    const url = urlOf(OJTApiPaths.VERIFICATION_CODES);
    const code = await getJson<LiveCode | false | null>(url, { suppressEvents: true });
    throwIfStatusFalse(code);
    return code || null;
  },

  resetOjt: (ojtId: Id, evaluationId: Id, evaluateeId: Id, attemptCount: number) =>
    sendCommand(urlOf(OJTApiPaths.RESET_PROGRESS, { ojtId, evaluationId, evaluateeId, attemptCount })),

  markOjtAsComplete: (evaluationId: Id, evaluateeId: Id) =>
    sendCommand(urlOf(OJTApiPaths.MARK_AS_COMPLETE, { evaluationId, evaluateeId }), undefined, {
      callType: MethodTypes.PUT,
    }),

  getOjtCompletionDetails: async (evaluationId: Id, evaluateeId: Id) => {
    const { EVALUATIONS, AUDIENCES } = OJTApiPaths;
    const details = await requestJson<OJTCompletionDetails>({
      serviceUrl: urlOf(`${EVALUATIONS}/${urlPart(evaluationId)}${AUDIENCES}/${urlPart(evaluateeId)}`),
      callType: MethodTypes.PUT,
    });
    throwIfRefused(details);
    return details;
  },
};
