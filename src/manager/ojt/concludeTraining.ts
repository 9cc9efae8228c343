import { unlessDone } from '../../core/requests/unlessDone';
import { isSamePage } from '../../ui/lists/usePagedList';
import { OJTType } from '../evaluationKinds';
import { type OJT, OJTAPIHelper } from '../OJTAPIHelper';
import {
  OJTStatus,
  OJTVerificationCodeAction,
  OJTVerificationCodeType,
  OJTVerificationResult,
} from '../ojtVocabulary';

const LIMIT = 10;

/** What the evaluator's list says of this attempt. */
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

/** Ends a session, with the learner's code where there are codes. One that has ended takes none any more. */
export async function concludeTraining(ojt: OJT, body: { code?: number }) {
  const { CONCLUDE } = OJTVerificationCodeType;
  const { VERIFY } = OJTVerificationCodeAction;
  const asked = OJTAPIHelper.verificationCodes(ojt.id, CONCLUDE, VERIFY, ojt.evaluateeId, body);
  const reply = await unlessDone(asked, () => hasEnded(ojt));
  return reply ? reply.result : OJTVerificationResult.VERIFIED;
}
