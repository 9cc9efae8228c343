import { UserContexts } from '../../core/session/constants';
import { Skill } from '../Skill';
import { type PermissionWithMeta, permissionMetaData, User, type UserRecord } from './User';

const SkillLevelPermissions = {
  ADD_SELFPACED_MODULES: 2,
  LEARNING_SKILLS: 3,
  SELF_ENROLLING_SKILLS: 4,
  SCHEDULE_LIVE_MODULES: 13,
  DELIVER_LIVE_MODULES: 14,
  MODERATE_LIVE_MODULES: 15,
  ADD_MOOC_MODULES: 16,
  VIEW_SKILL_ANALYTICS: 17,
  LEARNER_DELIVER_LIVE_MODULES: 19,
  MANAGE_SKILL_USERS: 20,
  ADDING_BUZZ: 21,
  LEARNER_ADDING_BUZZ: 22,
  REPLY_TO_BUZZ: 23,
  LEARNER_REPLY_TO_BUZZ: 24,
} as const;

/** Whom a banner is meant for: people with one of these values in each field that is named. */
interface BannerAudience {
  contextId: number;
  udfAssociations?: { fieldId: number; listItemId: number }[] | null;
}

/** A user of a corporate organisation, whose learning is ordered by skills. */
export class CorpUser extends User {
  static SkillLevelPermissions = SkillLevelPermissions;

  hasReportees: boolean;
  hasManagersAboveUser: boolean;
  reportees: any[];
  managers: any[];
  targetAudienceForBanners: BannerAudience[];
  skillPermissions: number[] | null = null;
  skillPermissionsWithMeta: PermissionWithMeta[] | null = null;

  constructor(record: UserRecord = {}) {
    super(record);
    this.clientSegment = User.ClientSegments.CORPORATE;
    this.isAssignedSkills = true;
    this.hasReportees = record.hasReportees || false;
    this.hasManagersAboveUser = record.hasManagersAboveUser || false;
    this.reportees = record.reportees || [];
    this.managers = record.managers || [];
    this.targetAudienceForBanners = record.targetAudienceForBanners || [];
  }

  toDisplayOrgAnalytics() {
    return this.hasReportees;
  }

  override determineUserContext(record: UserRecord = {}) {
    const last = record.lastLoggedInMode;
    if (last !== 0 && last !== '0' && last !== '') return last;
    if (this.allowedContexts.length === 0) {
      throw `Authenticated user ${this.userName} has NO allowed contexts!`;
    }
    return this.allowedContexts[0];
  }

  override getPermittedUserContexts() {
    return this.allowedContexts;
  }

  getSubjectsMethodName(context: number | string) {
    switch (Number(context)) {
      case UserContexts.SKILLMASTER:
        return 'api/skill/getSkillsForSkillMaster';
      case UserContexts.LEARNER:
        return 'api/skill/getSkillsForLearner';
      default:
        return 'api/skill/';
    }
  }
  getSubjectInfoMethodName() {
    return 'api/skill/getSkillById';
  }
  getSubjectModelClass() {
    return Skill;
  }

  setSubjectLevelPermissions(ids: number[]) {
    this.skillPermissions = ids;
  }
  setSubjectLevelPermissionsWithMeta(permissions: PermissionWithMeta[]) {
    this.skillPermissionsWithMeta = permissions;
  }
  hasSkillPermissions() {
    return this.skillPermissions !== null;
  }
  getBuzzPermissionMetaData() {
    const { ADDING_BUZZ, LEARNER_ADDING_BUZZ } = SkillLevelPermissions;
    return permissionMetaData(this.skillPermissionsWithMeta, [ADDING_BUZZ, LEARNER_ADDING_BUZZ]);
  }
  getTargetAudienceOfABanner(bannerId: number) {
    return this.targetAudienceForBanners.find((audience) => audience.contextId === bannerId);
  }

  override canAddPrograms() {
    return this.productPermissions.includes(User.ProductPermissions.ADDING_PROGRAMS);
  }
  override canAddSubjects() {
    return this.productPermissions.includes(User.ProductPermissions.ADDING_SKILLS);
  }
  canPerformAdministration() {
    return this.productPermissions.includes(User.ProductPermissions.APP_ADMINISTRATION);
  }
  canPerformCorpAdministration() {
    return this.canPerformAdministration();
  }
  canPerformOnlyCorpAdministration() {
    return this.canPerformAdministration() && this.productPermissions.length === 1;
  }
  override canEditActivity(_activity?: unknown) {
    return this.canAddSelfPacedModules();
  }
  override canEditActivitySettings() {
    return this.canAddSelfPacedModules();
  }

  private holdsOneOf(...ids: number[]) {
    return this.skillPermissions?.some((id) => ids.includes(id)) ?? false;
  }
  canLearn() {
    return this.holdsOneOf(SkillLevelPermissions.LEARNING_SKILLS);
  }
  canSelfEnroll() {
    return this.holdsOneOf(SkillLevelPermissions.SELF_ENROLLING_SKILLS);
  }
  canAddSelfPacedModules() {
    return this.holdsOneOf(SkillLevelPermissions.ADD_SELFPACED_MODULES);
  }
  canAddBuzz() {
    const { ADDING_BUZZ, LEARNER_ADDING_BUZZ } = SkillLevelPermissions;
    return !this.hasSkillPermissions() || this.holdsOneOf(ADDING_BUZZ, LEARNER_ADDING_BUZZ);
  }
  canRespondToBuzz() {
    return this.holdsOneOf(SkillLevelPermissions.REPLY_TO_BUZZ, SkillLevelPermissions.LEARNER_REPLY_TO_BUZZ);
  }
  canScheduleLiveModules() {
    return this.holdsOneOf(SkillLevelPermissions.SCHEDULE_LIVE_MODULES);
  }
  canDeliverLiveModules() {
    const { DELIVER_LIVE_MODULES, LEARNER_DELIVER_LIVE_MODULES } = SkillLevelPermissions;
    return this.holdsOneOf(DELIVER_LIVE_MODULES, LEARNER_DELIVER_LIVE_MODULES);
  }
  canModerateLiveModules() {
    return this.holdsOneOf(SkillLevelPermissions.MODERATE_LIVE_MODULES);
  }
  canAddMoocModules() {
    return this.holdsOneOf(SkillLevelPermissions.ADD_MOOC_MODULES);
  }
  canViewSkillAnalytics() {
    return this.holdsOneOf(SkillLevelPermissions.VIEW_SKILL_ANALYTICS);
  }
  canManageSkillUsers() {
    return this.holdsOneOf(SkillLevelPermissions.MANAGE_SKILL_USERS);
  }
}
