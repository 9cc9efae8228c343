import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readList, readNumber, readRecord, readRecords, withNumbers } from '../../core/lib/readValues';
import { notificationEventTypes } from '../notificationEventTypes';
import { removeFromTray } from '../removeFromTray';
import type { ServerRecord } from '../ServerRecord';
import type { PermissionWithMeta } from '../user/User';
import { type BuzzAttachmentRecord, BuzzPostItemAttachment } from './BuzzPostItemAttachment';
import {
  BuzzErrorTypes,
  BuzzPostActionContextTypes,
  BuzzPostContextTypes,
  BuzzPostStatus,
  RelevanceFilters,
  ShareTypes,
} from './buzzTypes';

export type BuzzPostRecord = ServerRecord<BuzzPostItem, { attachments: BuzzAttachmentRecord[] }>;

/** One post of the feed. Its JSON form is what the post editor saves. */
export class BuzzPostItem {
  static BuzzPostStatus = BuzzPostStatus;
  static ShareTypes = ShareTypes;
  static BuzzPostContextTypes = BuzzPostContextTypes;
  static BuzzPostActionContextTypes = BuzzPostActionContextTypes;
  static RelevanceFilters = RelevanceFilters;
  static BuzzErrorTypes = BuzzErrorTypes;

  buzzPostId: number;
  status: number;
  /** A user id. */
  createdBy: number | string;
  authorName: string;
  authorProfileImage: string;
  businessRoleName: string;
  isUnRead: boolean;
  contextImage: string;
  buzzPostContent: string;
  buzzPostShareType: number;
  buzzPostContextType: number;
  buzzPostContextId: number;
  contextName: string;
  batchId: number;
  batchName: string;
  /** JSON text of the shared item. */
  buzzPostMetaData: string;
  viewCount: number;
  audioReplyCount: number;
  videoReplyCount: number;
  textReplyCount: number;
  createdOn: string | Date | null;
  audiences: any[];
  audiencesDetail: any[];
  attachments: BuzzPostItemAttachment[];
  recentViewers: any[];
  isNewPost: boolean;
  convertedPageInfos: any[];
  copyInMail: boolean;

  constructor(given?: BuzzPostRecord | null) {
    const record: BuzzPostRecord = given ?? {};
    this.buzzPostId = record.buzzPostId || 0;
    this.status = readNumber(record.status, 0) || BuzzPostStatus.DRAFT;
    this.createdBy = record.createdBy || '';
    this.authorName = record.authorName || '';
    this.authorProfileImage = record.authorProfileImage || '';
    this.businessRoleName = record.businessRoleName || '';
    this.isUnRead = record.isUnRead || false;
    this.contextImage = record.contextImage || '';
    this.buzzPostContent = record.buzzPostContent || '';
    this.buzzPostShareType = readNumber(record.buzzPostShareType, 0) || ShareTypes.SPECIFIC_PROGRAM;
    this.buzzPostContextType = readNumber(record.buzzPostContextType, 0) || BuzzPostContextTypes.SPECIFIC;
    this.buzzPostContextId = record.buzzPostContextId || 0;
    this.contextName = record.contextName || '';
    this.batchId = record.batchId || 0;
    this.batchName = record.batchName || '';
    this.buzzPostMetaData = record.buzzPostMetaData || '';
    this.viewCount = readNumber(record.viewCount, 0);
    this.audioReplyCount = readNumber(record.audioReplyCount, 0);
    this.videoReplyCount = readNumber(record.videoReplyCount, 0);
    this.textReplyCount = readNumber(record.textReplyCount, 0);
    this.createdOn = record.createdOn || null;
    this.audiences = readList(record.audiences);
    this.audiencesDetail = readList(record.audiencesDetail);
    this.attachments = readRecords(record.attachments).map(
      (attachment) => new BuzzPostItemAttachment(attachment),
    );
    this.recentViewers = readList(record.recentViewers);
    this.isNewPost = false;
    this.convertedPageInfos = readList(record.convertedPageInfos);
    this.copyInMail = record.copyInMail || false;
  }

  /**
   * Stores on the signed-in user's object what they may do in the feed. False when no permissions are given.
   */
  static setPermissionsToBuzz(userSkillRoleInfo?: { permissions?: PermissionWithMeta[] | null } | null) {
    if (!userSkillRoleInfo) return false;
    const permissions = readRecords(userSkillRoleInfo.permissions).map((permission) =>
      withNumbers(permission, ['permissionId']),
    );
    const user = AppHelper.getAppUser();
    user.setSubjectLevelPermissions(permissions.map(({ permissionId }) => permissionId));
    user.setSubjectLevelPermissionsWithMeta(permissions);
    return true;
  }

  /** Removes the device's notifications about a post that is now open. */
  static clearLocalNotificationForThisBuzz(uniqueId: number | string) {
    const { BUZZ_POST_CREATED, BUZZ_POST_COMMENT_RECEIVED } = notificationEventTypes;
    removeFromTray(
      ({ eventType, entityId, eventData }) =>
        (eventType === BUZZ_POST_CREATED || eventType === BUZZ_POST_COMMENT_RECEIVED) &&
        String(eventData.buzzPostId ?? entityId) === String(uniqueId),
    );
  }

  /** The post editor's audiences; `visibility` says which of them to offer, by name. */
  static shareTypeDropdownData(visibility: Partial<Record<keyof typeof ShareTypes, boolean>> = {}) {
    const { buzz, common, terms } = CurrentLanguage.Language;
    const choices: [keyof typeof ShareTypes, string][] = [
      ['ALL', buzz.shareToAll],
      ['SPECIFIC_CONTEXT', common.conditionalSkill],
      ['SPECIFIC_TEAM', terms.teams],
      ['SPECIFIC_PROGRAM', common.conditionalProgram],
      ['SPECIFIC_AUDIENCE', buzz.audienceUnderAProgram],
      ['SPECIFIC', buzz.specificUsers],
      ['SPECIFIC_MODULE', buzz.usersWithinModule],
    ];
    return choices.map(([name, label]) => ({
      id: ShareTypes[name],
      label: fillTerms(label),
      shouldShow: visibility[name],
    }));
  }

  isDraft() {
    // `status` may also be a string.
    return Number(this.status) === BuzzPostStatus.DRAFT;
  }
  getThumbnailUrl() {
    return SimpleFileHelper.getThumbnailUrl(this.authorProfileImage);
  }
  setCreatedOn(date: string | Date) {
    this.createdOn = date;
  }
  setNew(isNew: boolean) {
    this.isNewPost = isNew;
  }
  isNew() {
    return this.isNewPost;
  }
  get totalResponsesCount() {
    return this.textReplyCount + this.mediaResponsesCount;
  }
  get mediaResponsesCount() {
    return this.videoReplyCount + this.audioReplyCount;
  }
  getBuzzPostMetaData() {
    return readRecord(this.buzzPostMetaData);
  }
}
