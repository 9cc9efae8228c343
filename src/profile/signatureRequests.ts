import { AppHelper } from '../core/AppHelper';
import { dayjs } from '../core/dates/dayjs';
import { urlPart } from '../core/lib/urlPart';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { expectReply } from '../core/requests/expectReply';
import { order } from '../core/requests/order';
import { getJson } from '../core/requests/request';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';

const MODULE = 'SelfPacedModule';

export interface PendingSignature {
  entityId: number;
  entityName: string;
  moduleAssignedDate?: string | null;
  moduleCompletionDueDate?: string | null;
  pendingSince?: string | null;
}

export interface SignatureRecord {
  /** What the learner agrees to. */
  message?: string;
  userFullName?: string;
  /** Empty until the learner has signed. */
  signedOn?: string | null;
  [field: string]: unknown;
}

const signatureUrl = (path: string) => `${ApplicationSettingsHelper.getEsignApiUrl}/${path}`;

export const getPendingEsignatures = ({ offset = 0, fetchCount = 10 }) =>
  expectReply(
    getJson<{ isTruncated?: boolean; data?: PendingSignature[] } | null>(
      signatureUrl(`user/signatures/pending?offset=${offset}&fetchCount=${fetchCount}`),
    ),
  );

/** What there is to sign. A service that cannot be reached holds nobody up: it counts as nothing to sign. */
export async function isEsignRequired(
  entityId: number,
  entityType: string = MODULE,
): Promise<SignatureRecord | false> {
  const query = `entityId=${urlPart(entityId)}&entityType=${urlPart(entityType)}`;
  const url = signatureUrl(`entities/users/${urlPart(AppHelper.getAppUser().userId)}/signatures?${query}`);
  return (await getJson<SignatureRecord | null>(url).catch(() => null)) || false;
}

/** Rejects unless the service has taken the signature. Without a readable time it was signed now. */
export async function saveEsignModule(
  entityId: number,
  entityType: string = MODULE,
  signedOn = '',
): Promise<void> {
  const time = new Date(signedOn);
  const signedOnUTC = dayjs
    .utc(Number.isNaN(time.getTime()) ? undefined : time)
    .format('YYYY-MM-DDTHH:mm:ss.SSS[Z]');
  await order(
    signatureUrl('entities/user/signatures'),
    { entityId, entityType, signedOnUTC },
    { callType: MethodTypes.PUT },
  );
}
