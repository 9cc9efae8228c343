import { AppHelper } from '../core/AppHelper';
import { dayjs } from '../core/dates/dayjs';
import { isEmptyDate } from '../core/dates/isEmptyDate';
import { isSameId } from '../core/lib/isSameId';
import { readRecords } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { expectReply } from '../core/requests/expectReply';
import { rememberOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import { getJson } from '../core/requests/request';
import { sendCommand } from '../core/requests/sendCommand';
import { unlessDone } from '../core/requests/unlessDone';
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
  /** The text that the learner signs. */
  message?: string;
  userFullName?: string;
  /** Empty until the learner has signed. */
  signedOn?: string | null;
  [field: string]: unknown;
}

const signatureUrl = (path: string) => `${ApplicationSettingsHelper.getEsignApiUrl}/${path}`;

const PENDING = 'pending signatures';
const placeOf = (entityId: number, entityType: string) => `signature of ${entityType} ${entityId}`;

export async function getPendingEsignatures({ offset = 0, fetchCount = 10 }) {
  const page = await expectReply(
    getJson<{ isTruncated?: boolean; data?: PendingSignature[] } | null>(
      signatureUrl(`user/signatures/pending?offset=${offset}&fetchCount=${fetchCount}`),
    ),
  );
  return { ...page, data: withOwnWrites(PENDING, readRecords<PendingSignature>(page.data)) };
}

/** The text to sign, or false if there is none. Also false if the request fails, to hold nobody up. */
export async function isEsignRequired(
  entityId: number,
  entityType: string = MODULE,
): Promise<SignatureRecord | false> {
  const query = `entityId=${urlPart(entityId)}&entityType=${urlPart(entityType)}`;
  const url = signatureUrl(`entities/users/${urlPart(AppHelper.getAppUser().userId)}/signatures?${query}`);
  const record = await getJson<SignatureRecord | null>(url, { failSilentlyOffline: true }).catch(() => null);
  return record ? withOwnWrites(placeOf(entityId, entityType), record) : false;
}

/**
 * Rejects unless the server has taken the signature. If `signedOn` isn't a valid time, sends the current one.
 */
export async function saveEsignModule(
  entityId: number,
  entityType: string = MODULE,
  signedOn = '',
): Promise<void> {
  const time = new Date(signedOn);
  const signedOnUTC = dayjs
    .utc(Number.isNaN(time.getTime()) ? undefined : time)
    .format('YYYY-MM-DDTHH:mm:ss.SSS[Z]');
  const saved = sendCommand(
    signatureUrl('entities/user/signatures'),
    { entityId, entityType, signedOnUTC },
    { callType: MethodTypes.PUT },
  );
  await unlessDone(saved, async () => {
    const record = await isEsignRequired(entityId, entityType);
    return record !== false && !isEmptyDate(record.signedOn);
  });
  rememberOwnWrite<PendingSignature[]>(PENDING, (held) =>
    held.filter((one) => !isSameId(one.entityId, entityId)),
  );
  rememberOwnWrite<SignatureRecord>(placeOf(entityId, entityType), (held) => ({
    ...held,
    signedOn: isEmptyDate(held.signedOn) ? signedOnUTC : held.signedOn,
  }));
}
