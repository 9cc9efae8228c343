import { readStoredJson } from '../../auth/storedJson';
import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { withQuery } from '../../core/lib/withQuery';
import { type AjaxFailure, MethodTypes } from '../../core/requests/AjaxCaller';
import { httpClient } from '../../core/requests/httpClient';
import { getJson } from '../../core/requests/request';
import { exceptPages } from '../../core/requests/transport';
import { StorageHelper } from '../../core/storage/StorageHelper';

interface Signature {
  userContext: number | string;
  signatureId: number | string;
  entityType: number | string;
}

interface StoredSignIn {
  accessToken?: string;
  userLoginESignature?: Signature[];
}

const KEY = StorageHelper.keys.keyAuthResponse;

const isForLearners = ({ userContext }: Signature) => Number(userContext) === AppHelper.UserContexts.LEARNER;

async function readPending() {
  const stored = await readStoredJson<StoredSignIn>(KEY);
  return { stored, signature: stored?.userLoginESignature?.find(isForLearners) };
}

const serviceUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.SELFPACED_MODULE, `v1/e-signatures/${path}`);

/** What a learner has to agree to after signing in: `actionName` is its title, `message` its text as HTML. */
export async function getTermsAndConditionContext(): Promise<{ actionName: string; message: string }> {
  const { signature } = await readPending();
  if (!signature?.signatureId) throw 'Signature ID not found';
  const { signatureId, userContext, entityType } = signature;
  const path = `${encodeURIComponent(String(signatureId))}/get-mapped-signature`;
  return getJson(serviceUrl(withQuery(path, { entityId: userContext, entityType })));
}

/** Sends the learner's consent. The app stops asking for it only after the server has accepted. */
export async function acceptTermsAndCondition(): Promise<any> {
  const { stored, signature } = await readPending();
  if (!stored || !signature) throw 'User data not found';
  const { userContext, entityType, signatureId } = signature;
  const sent = httpClient.request({
    url: serviceUrl('login/user-consent'),
    method: MethodTypes.POST,
    headers: {
      accept: 'application/json',
      'content-type': 'application/json;charset=UTF-8',
      'Access-Token': String(stored.accessToken ?? ''),
    },
    body: JSON.stringify({ entityId: userContext, entityType, signatureId }),
  });
  const reply = await exceptPages(sent);
  if (!reply.ok) {
    const failure: AjaxFailure = {
      status: reply.status,
      statusText: reply.statusText,
      responseText: reply.text,
    };
    throw failure;
  }
  // If the user has logged out in the meantime, the record is gone and must not be written back.
  const newest = await readStoredJson<StoredSignIn>(KEY);
  if (newest) {
    const others = (newest.userLoginESignature ?? []).filter((one) => !isForLearners(one));
    await StorageHelper.setItem(KEY, JSON.stringify({ ...newest, userLoginESignature: others }));
  }
  return parseJson(reply.text) ?? null;
}
