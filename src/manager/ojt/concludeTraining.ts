import { unlessDone } from '../../core/requests/unlessDone';
import { OJTType } from '../../models/evaluationKinds';
import { isSamePage } from '../../ui/lists/usePagedList';
import { type OJT, OJTAPIHelper } from '../OJTAPIHelper';
import {
  OJTStatus,
  OJTVerificationCodeAction,
  OJTVerificationCodeType,
  OJTVerificationResult,
} from '../ojtVocabulary';

const LIMIT = 10;

/** Whether the evaluator's list shows this attempt as ended. */
async function hasEnded({ id, evaluateeId }: OJT): Promise<boolean> {
  let before: OJT[] | undefined;
  for (let offset = 0; ; offset += LIMIT) {
    const { data, isTruncated } = await OJTAPIHelper.ojtList(OJTType.CONDUCT, offset, LIMIT, '', '');
    const found = data.find((one) => one.id === id && one.evaluateeId === evaluateeId);
    if (found) return found.status !== OJTStatus.NOT_STARTED && found.status !== OJTStatus.IN_PROGRESS;
    if (!isTruncated || data.length === 0 || isSamePage(data, before)) return false;
    before = data;
  }
}

/**
 * Ends a session, with the learner's code if the organisation uses codes. A refusal counts as a success if an
 * earlier try has ended the session already.
 */
export async function concludeTraining(ojt: OJT, body: { code?: number }) {
  const { CONCLUDE } = OJTVerificationCodeType;
  const { VERIFY } = OJTVerificationCodeAction;
  const asked = OJTAPIHelper.verificationCodes(ojt.id, CONCLUDE, VERIFY, ojt.evaluateeId, body);
  const reply = await unlessDone(asked, () => hasEnded(ojt));
  return reply ? reply.result : OJTVerificationResult.VERIFIED;
}
