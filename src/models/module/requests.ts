import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readRecord } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { type AjaxFailure, MethodTypes } from '../../core/requests/AjaxCaller';
import { expectReply } from '../../core/requests/expectReply';
import { isFault, isRefusal } from '../../core/requests/failures';
import { getJson, postJson, requestText } from '../../core/requests/request';
import { throwIfRefused } from '../../core/requests/throwIfRefused';
import { unlessDone } from '../../core/requests/unlessDone';

export interface ApprovalStatus {
  proceedToEnrol?: boolean;
  reasonText?: string;
}

/** Asks the organisation's own service whether this learner may enrol. */
export async function getModuleApprovalStatus(
  baseUrl: string,
  moduleId: number,
  batchId: number,
): Promise<ApprovalStatus> {
  if (!baseUrl || !moduleId) throw new Error('The address or the module is missing');
  const serviceUrl = `${baseUrl}/${urlPart(moduleId)}/${urlPart(batchId)}`;
  const status = await getJson<ApprovalStatus | null>(serviceUrl);
  if (!status) throw new Error('The check gave no answer');
  return status;
}

/** What the server sends about a module and the learner's place in it; {} if it sends nothing. */
export const readSharedModule = async (moduleId: number | string) =>
  readRecord(
    await getJson(
      AppHelper.getApiUrl(
        `api/module/getSharedModuleForExploration/${urlPart(moduleId)}?isJourneyMode=false`,
      ),
    ),
  );

/**
 * Whether the learner is no longer in a module or on its waitlist. `unlessDone` asks this when a request to
 * leave is refused.
 */
export async function hasLeftModule(moduleId: number): Promise<boolean> {
  const { moduleData, ...place } = await readSharedModule(moduleId);
  const isIn = [place, moduleData].some((one) => one?.isEnrolledAlready || one?.isInWaitlist);
  return Boolean(moduleData) && !isIn;
}

/** Takes the learner out of a module. Also rejects when the server answers with a "no". */
export async function unEnrollLearner(moduleId: number, isHostedModule: boolean): Promise<void> {
  const leave = async () => {
    const responseText = await requestText({
      serviceUrl: AppHelper.getApiUrl(`api/module/unEnrollLearner?isHostedModule=${isHostedModule}`),
      callType: MethodTypes.POST,
      parameterString: JSON.stringify({ moduleId, participantId: AppHelper.getAppUser().userId }),
    });
    throwIfRefused(parseJson(responseText));
  };
  // Partners number their courses themselves: `hasLeftModule` would ask about another module.
  await (isHostedModule ? leave() : unlessDone(leave(), () => hasLeftModule(moduleId)));
}

/** The link for sharing a module. Undefined if there is none, or while the app works offline. */
export async function getSharableLink(moduleId?: number): Promise<string | undefined> {
  const isOffline = AppHelper.getAppUser()?.allowOffline() && !AppHelper.getOnlineStatus();
  if (!moduleId || isOffline) return undefined;
  const path = `api/module/getSharableLinkForModule/?moduleId=${urlPart(moduleId)}`;
  try {
    const link = await getJson<string | null>(AppHelper.getApiUrl(path));
    return link ?? undefined;
  } catch {
    return undefined;
  }
}

interface WorkflowMapping {
  status?: string;
  workflowId?: number | string;
}

const workflowUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.APPROVER_WORKFLOW, path);

export const entityPath = (moduleId: number, entityType: string | false) =>
  `api/workflows/entity/${urlPart(moduleId)}/entityType/${urlPart(entityType)}`;

/**
 * The approval workflow of a module. The service also answers with failures when there is none; this
 * rejects only if the service itself gave no answer, or can't answer now.
 */
export async function fetchWorkflowMapping(
  moduleId: number,
  entityType: string | false,
): Promise<WorkflowMapping | null> {
  const serviceUrl = workflowUrl(`${entityPath(moduleId, entityType)}/entity-mappings`);
  try {
    return await getJson<WorkflowMapping | null>(serviceUrl);
  } catch (failure) {
    if (isFault(failure) || isRefusal(failure)) {
      return readRecord((failure as AjaxFailure).responseText);
    }
    throw failure;
  }
}

export async function raiseEnrollRequest(path: string, request: object): Promise<unknown> {
  const reply = await postJson(workflowUrl(path), request);
  if (reply === null) throw new Error('The approval service gave no answer');
  return reply;
}

interface ContentProvider {
  partnerId: number;
  /** JSON text; `isHostedModule` means that the provider's courses run inside the app. */
  partnerMeta: string;
}

/**
 * The content providers, loaded once a session. `LearnerModule` needs them when it is created, so load them
 * before a list of modules. `await getAllProviders().catch(() => [])` shows the list even if they fail.
 */
export async function getAllProviders(): Promise<ContentProvider[]> {
  const known = AppHelper.getMoocProviders();
  if (known) return known;
  const user = AppHelper.getAppUser();
  const serviceUrl = AppHelper.getApiUrl('api/module/getAllProviders');
  const providers = await expectReply(getJson<ContentProvider[] | null>(serviceUrl));
  if (AppHelper.getAppUser() === user) AppHelper.storeMoocProviders(providers);
  return providers;
}
