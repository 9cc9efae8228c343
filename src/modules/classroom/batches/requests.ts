import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { readRecords } from '../../../core/lib/readValues';
import { urlPart } from '../../../core/lib/urlPart';
import { withQuery } from '../../../core/lib/withQuery';
import { MethodTypes } from '../../../core/requests/AjaxCaller';
import { expectReply } from '../../../core/requests/expectReply';
import { getJson, postJson, requestText } from '../../../core/requests/request';
import { sendCommand } from '../../../core/requests/sendCommand';
import { unlessDone } from '../../../core/requests/unlessDone';
import { type BatchRecord, ModuleBatch } from '../../../models/classroom/ModuleBatch';
import { hasLeftModule } from '../../../models/module/requests';
import { SORT_ORDER_TYPES, type SortOrder } from '../../../ui/filters/sortKeys';

interface BatchQuery {
  moduleId: number;
  fetchCount?: number;
  offset?: number;
  /** The total count from the reply to the previous page. */
  totalCount?: number;
  /** One of `ModuleBatch.FilterEnrolledStatus`. */
  filter?: number;
  sortOrder?: SortOrder;
  searchText?: string;
  includeCompletedBatch?: boolean;
  /** Loads only this batch. */
  batchIds?: number | '';
}

interface BatchListReply {
  moduleBatch?: BatchRecord[] | null;
  approvalPendingsList?: { batchId: number; isApprovalPending?: boolean }[] | null;
  totalBatchCount?: number;
}

/** A batch, and whether the learner has asked for an approval to join it. */
export type ListedBatch = ModuleBatch & { isApprovalPending: boolean };

interface BatchPage {
  batches: ListedBatch[];
  totalCount: number;
}

export async function getModuleBatches(query: BatchQuery): Promise<BatchPage> {
  const { batchIds = '' } = query;
  const asked = {
    fetchCount: query.fetchCount ?? 10,
    offset: query.offset ?? 0,
    totalCount: query.totalCount ?? 0,
    filter: query.filter ?? ModuleBatch.FilterEnrolledStatus.ALL,
    sortOrder: query.sortOrder ?? SORT_ORDER_TYPES.DESCENDING,
    isFetching: true,
    excludeDraft: true,
    moduleId: query.moduleId,
    searchText: query.searchText ?? '',
    includeCompletedBatch: query.includeCompletedBatch ?? false,
    ...(batchIds !== '' && { batchIds }),
  };
  const reply = await expectReply(
    getJson<BatchListReply | null>(
      AppHelper.getApiUrl(withQuery('api/module/getModuleBatchesAndDetail', asked)),
    ),
  );
  const pending = readRecords(reply.approvalPendingsList);
  const batches = readRecords(reply.moduleBatch).map((record) => {
    const entry = pending.find(({ batchId }) => batchId === record.batchId);
    return Object.assign(new ModuleBatch(record), { isApprovalPending: entry?.isApprovalPending === true });
  });
  return { batches, totalCount: reply.totalBatchCount ?? 0 };
}

/** Asks the learner's manager to approve the enrolment. The reply may say why that was not possible. */
export async function requestEnrollmentApproval(
  moduleId: number,
  batchId: number,
  userId: number,
): Promise<{ errorCode?: number } | undefined> {
  const path = [moduleId, batchId, userId, 2].map(urlPart).join('/');
  const serviceUrl = AppHelper.getApiUrl(`api/module/requestEnrollmentApproval/${path}`);
  return parseJson(await requestText({ serviceUrl, callType: MethodTypes.GET }));
}

export const declineNomination = (moduleId: number, batchId: number) =>
  unlessDone(
    sendCommand(
      AppHelper.getApiUrl(`api/module/updateInviteeStatus/${urlPart(moduleId)}?batchId=${urlPart(batchId)}`),
    ),
    () => hasLeftModule(moduleId),
  );

interface BatchChange {
  moduleId: number;
  batchId: number;
  currentBatchId: number;
}

/** The reply looks like the one to an enrolment in a batch. */
export const selfChangeBatch = (change: BatchChange, checkOverlaps: boolean): Promise<any> =>
  postJson(AppHelper.getApiUrl(`api/module/selfChangeBatch?checkOverlaps=${checkOverlaps}`), change);
