import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { Module } from '../../models/module/Module';
import { readDate } from '../../models/readDate';
import { plainText } from '../../ui/html/plainText';
import { ApprovalConstants } from './ApprovalConstants';
import type { ApprovalRequest, ApproverMapping } from './ApprovalWorkflowAPIHelper';

export type ApprovalRowValueType = keyof typeof ApprovalConstants.APPROVAL_ROW_VALUE_TYPE;

/** One labelled line of a card or pop-up. */
export interface ApprovalRowItem {
  label: string;
  value?: string | number | null;
  /** A press on the value opens this pop-up. */
  onPressType?: ApprovalRowValueType;
  shouldHide?: boolean;
}

interface SessionDetails {
  sessionName?: string | null;
  sessionStartDate: string;
  sessionEndDate: string;
  sessionTime: string;
}

export interface SessionsItem {
  isSession: true;
  sessions: SessionDetails[];
}

/** One level of approvers, as the pop-up shows it. */
export interface ApproverStatusCard {
  approverName?: string;
  rows: ApprovalRowItem[];
  statusBorderColor: string;
  avatar: 'unassigned' | 'initial' | 'approverNull';
  avatarInitial: string;
}

const { APPROVAL_ROW_VALUE_TYPE, APPROVAL_STATUS_TYPE } = ApprovalConstants;
const { DECLINED } = APPROVAL_STATUS_TYPE;
const NOTHING = '-';
/** The server sends this name when nobody is assigned. */
const UNASSIGNED = 'Unassigned Approver';

const dayOf = (date?: string | null) => dateText(date, 'DD/MM/YYYY', NOTHING);
const timeOf = (date?: string | null) => dateText(date, 'hh:mm A', NOTHING);

function statusText(status: string): string {
  const { notification, module } = CurrentLanguage.Language;
  switch (status) {
    case APPROVAL_STATUS_TYPE.ACCEPTED:
      return notification.approvedText;
    case DECLINED:
      return notification.declinedText;
    case APPROVAL_STATUS_TYPE.IN_PROGRESS:
      return module.pendingResponse;
    default:
      return module.notYetAssigned;
  }
}

/** In the history, whatever was neither declined nor left open was approved. */
function historyText(status = ''): string {
  const isNamed = status === DECLINED || status === APPROVAL_STATUS_TYPE.IN_PROGRESS;
  return isNamed ? statusText(status) : CurrentLanguage.Language.notification.approvedText;
}

function statusColor(status: string): string {
  const { COMPLETED_TEXT, RED, APPROVER_INPROGRESS, GREY4 } = CurrentTheme.Theme;
  const colors: Record<string, string | undefined> = {
    [APPROVAL_STATUS_TYPE.ACCEPTED]: COMPLETED_TEXT,
    [DECLINED]: RED,
    [APPROVAL_STATUS_TYPE.IN_PROGRESS]: APPROVER_INPROGRESS,
  };
  return colors[status] ?? GREY4;
}

function avatarOf(approverName?: string): ApproverStatusCard['avatar'] {
  if (approverName === UNASSIGNED) return 'unassigned';
  return approverName ? 'initial' : 'approverNull';
}

function statusCard(mapping: ApproverMapping): ApproverStatusCard {
  const { approverName, status, requestedDate, respondedDate, comments, proxyName } = mapping;
  const { module, filter, coach } = CurrentLanguage.Language;
  const rows: ApprovalRowItem[] = [{ label: module.assigned, value: dayOf(requestedDate) }];
  if (readDate(respondedDate)) rows.push({ label: module.responded, value: dayOf(respondedDate) });
  rows.push({ label: filter.status, value: statusText(status) });
  if (comments) rows.push({ label: coach.reason, value: comments });
  if (proxyName) rows.push({ label: module.proxyBy, value: proxyName });
  return {
    approverName: approverName === UNASSIGNED ? module.unassignedApprover : approverName,
    rows,
    statusBorderColor: statusColor(status),
    avatar: avatarOf(approverName),
    avatarInitial: [...(approverName ?? '').trim()][0]?.toUpperCase() ?? '?',
  };
}

const constructSessionDetails = (sessions: any[]): SessionDetails[] =>
  sessions.map(({ sessionName, sessionStartDate, sessionEndDate }) => ({
    sessionName,
    sessionStartDate: dayOf(sessionStartDate),
    sessionEndDate: dayOf(sessionEndDate),
    sessionTime: timeOf(sessionStartDate),
  }));

function getSessionDetails(batchModule: any = {}): SessionsItem | undefined {
  const sessions = batchModule?.invitedBatch?.iltBatchSessions;
  if (!sessions?.length) return undefined;
  return { isSession: true, sessions: constructSessionDetails(sessions) };
}

/** Approval records as the lines that cards and pop-ups show. */
export const ApprovalViewHelper = {
  /** `shouldHide` is for learners, who need not read their own name. */
  approverCardItem(request: ApprovalRequest, shouldHide = false, showStatus = false): ApprovalRowItem[] {
    const { peopleAnalytics, module, peopleEvaluation, common, filter } = CurrentLanguage.Language;
    const levels = request.approverMappings ?? [];
    const [first] = levels;
    // Learners see whether any level has declined. Approvers see their own answer, which is the first one.
    const decisive = (shouldHide && levels.find(({ status }) => status === DECLINED)) || first;
    const isOwn = request.requestedById === request.userId;
    const age = readNumber(request.age, -1);
    const rows: ApprovalRowItem[] = [
      {
        label: peopleAnalytics.userName,
        value: request.userDisplayName,
        onPressType: APPROVAL_ROW_VALUE_TYPE.USER_NAME,
        shouldHide,
      },
      {
        label: fillTerms(module.moduleName),
        value: request.entityName,
        onPressType: APPROVAL_ROW_VALUE_TYPE.MODULE_NAME,
      },
      { label: module.requestDate, value: dayOf(first?.requestedDate) },
      { label: module.requestedBy, value: isOwn ? peopleEvaluation.self : request.requestedByName },
      {
        label: module.age,
        value: age < 0 ? NOTHING : `${age} ${age === 1 ? common.dayText : common.daysText}`,
      },
    ];
    if (ApplicationSettingsHelper.isApprovalStatusInfoEnabled) {
      rows.push({
        label: module.approvalStatus,
        value: module.viewStatus,
        onPressType: APPROVAL_ROW_VALUE_TYPE.APPROVAL_STATUS,
        shouldHide: !shouldHide,
      });
    }
    rows.push({ label: filter.status, value: historyText(decisive?.status), shouldHide: !showStatus });
    return rows;
  },

  modalUserDetails: (
    { userDisplayName }: ApprovalRequest,
    shouldHide = false,
    rows: ApprovalRowItem[] = [],
  ): ApprovalRowItem[] => [
    { label: CurrentLanguage.Language.peopleAnalytics.userName, value: userDisplayName, shouldHide },
    ...rows,
  ],

  constructUdfDetails: (fields: { fieldName: string; fieldValue?: string }[] = []): ApprovalRowItem[] =>
    fields.map(({ fieldName, fieldValue }) => ({ label: fieldName, value: fieldValue || NOTHING })),

  /** `batchModule` is the same module with the batch that the learner is invited to. */
  modalModuleDetails(
    { moduleDetails }: ApprovalRequest,
    shouldHide = false,
    batchModule?: any,
  ): (ApprovalRowItem | SessionsItem)[] {
    const { module, common, filter } = CurrentLanguage.Language;
    const moduleData = moduleDetails?.moduleData ?? {};
    const batchName = batchModule?.invitedBatch?.batchName;
    const sessions = getSessionDetails(batchModule);
    return [
      { label: fillTerms(module.moduleName), value: moduleData.name },
      { label: common.description, value: plainText(moduleData.description) || undefined },
      { label: fillTerms(filter.skillName), value: moduleData.skillName },
      { label: fillTerms(filter.moduleType), value: Module.getModuleTextByType(moduleData.moduleType) },
      { label: module.costText, value: moduleData.moduleCost || NOTHING, shouldHide },
      { label: fillTerms(module.batchName), value: batchName, shouldHide: !batchName },
      ...(sessions ? [sessions] : []),
    ];
  },

  modalStatusDetails: ({ approverMappings }: ApprovalRequest): ApproverStatusCard[] =>
    (approverMappings ?? []).map(statusCard),
};
