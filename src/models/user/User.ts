import { AppHelper } from '../../core/AppHelper';
import { fileNames } from '../../core/files/fileNames';
import { parseJson } from '../../core/lib/parseJson';
import { readRecords, readText } from '../../core/lib/readValues';
import { UserContexts } from '../../core/session/constants';
import type { ApplicationSetting } from '../../core/session/types';
import { ApplicationSettingId } from '../../core/settings/ids';

export type UserRecord = Record<string, any>;

export interface PermissionWithMeta {
  permissionId: number;
  permissionMetaData?: string;
}

let userSearchWidgetConfig: { key: string; name?: string }[] | null = null;

const unimplemented = (operation: string): never => {
  throw `Client-segment Sub-class has to implement ${operation}()`;
};

const isTrueText = (value: unknown) => String(value).toLowerCase() === 'true';

/** The metadata of the first listed permission that the user holds. */
export function permissionMetaData(permissions: PermissionWithMeta[] | null, ids: readonly number[]) {
  const permission = permissions?.find(({ permissionId }) => ids.includes(permissionId));
  return parseJson(permission?.permissionMetaData) ?? {};
}

/** The signed-in person, or one whose profile is shown. */
export class User {
  static ClientSegments = { CORPORATE: 'Corporate', K12: 'K12', ONLINE: 'Online' } as const;
  static UserStatus = { ACTIVE: '1', INACTIVE: '0' } as const;
  static ProductPermissions = {
    ADDING_SKILLS: 1,
    APP_ADMINISTRATION: 5,
    ADDING_PROGRAMS: 18,
    PERFORM_SYSTEM_ADMINISTRATION: 100,
    ADDING_K12_PROGRAMS: 101,
    ADDING_COURSES_AND_BATCHES: 102,
  } as const;

  firstName: string;
  lastName: string;
  userName: string;
  password: string;
  userId: number;
  email: string;
  mobileNumber: string;
  roleName: string;
  defaultMetaValue: any;
  userImage: string;
  profilePic: string;
  userStatus: number;
  allowedContexts: number[];
  productPermissions: number[];
  applicationSettings: ApplicationSetting[];
  metaInformation: any;
  organizationalMetaDataFields: { fieldId: number; fieldValue: string }[] | null | undefined;
  clientSegment: string;
  dbPointer: string;
  userProfileUrlInfo: Record<string, any>;
  isAssignedSkills: any;
  pendingSurveys: any[];
  walletBalance: number;
  organizationName: string;
  createdOn: any;
  contexts: any;
  additionalAuthStep: number;
  intermediateToken: string | null;
  userPreferredLanguage: string | null;
  restrictedAdminConfiguration: any[];
  adminRestrictionsData: any[];
  isUserOnboarded: any;
  refreshToken: string | null;
  baseUserContext: number | null = null;
  private learningWalletConfig: Record<string, any> | null = null;

  constructor(record: UserRecord = {}) {
    this.firstName = record.firstName || '';
    this.lastName = record.lastName || '';
    this.userName = record.userName || '';
    this.password = record.password || '';
    this.userId = record.userId || 0;
    this.email = record.email || '';
    this.mobileNumber = record.mobileNumber || '';
    this.roleName = record.roleName || '';
    this.defaultMetaValue = record.defaultMetaValue;
    this.userImage = record.userImage || '';
    this.profilePic = record.profilePic || '';
    this.userStatus = record.userStatus || 1;
    this.allowedContexts = record.allowedContexts || [];
    this.productPermissions = record.productPermissions || [];
    this.applicationSettings = readRecords<ApplicationSetting>(record.applicationSettings);
    this.metaInformation = record.metaInformation;
    this.organizationalMetaDataFields = record.organizationalMetaDataFields;
    this.clientSegment = record.clientSegment || User.ClientSegments.CORPORATE;
    this.dbPointer = record.dbPointer || '';
    this.userProfileUrlInfo = record.userProfileUrlInfo || {};
    this.isAssignedSkills = record.isAssignedSkills;
    this.pendingSurveys = record.pendingSurveys || [];
    this.walletBalance = record.walletBalance || 0;
    this.organizationName = record.organizationName || '';
    this.createdOn = record.createdOn || null;
    this.contexts = record.contexts;
    this.additionalAuthStep = record.additionalAuthStep || 0;
    this.intermediateToken = record.intermediateToken || null;
    this.userPreferredLanguage = record.userPreferredLanguage || null;
    this.restrictedAdminConfiguration = record.restrictedAdminConfiguration || [];
    this.adminRestrictionsData = record.adminRestrictionsData || [];
    this.isUserOnboarded = record.isUserOnboarded;
    this.refreshToken = record.refreshToken || null;
  }

  static setUserSearchWidgetConfig(text?: string) {
    userSearchWidgetConfig = parseJson(text) ?? [];
  }
  static getUserSearchWidgetConfig() {
    return userSearchWidgetConfig;
  }
  static isLearner(context: number) {
    return context === UserContexts.LEARNER || context === UserContexts.STUDENT;
  }
  static isTeacher(context: number) {
    return context === UserContexts.SKILLMASTER || context === UserContexts.TEACHER;
  }
  static isAdministrator(context: number) {
    return context === UserContexts.ADMINISTRATOR || context === UserContexts.K12ADMINISTRATOR;
  }
  static isSkillMaster(contexts: number[]) {
    return contexts.includes(UserContexts.SKILLMASTER);
  }

  getSettingValue(settingId: number): string {
    return this.applicationSettings.find((setting) => setting.settingId === settingId)?.settingValue ?? '';
  }
  /** Undefined when the setting is missing or unreadable. */
  private parsedSetting(settingId: number): any {
    return parseJson(this.getSettingValue(settingId));
  }
  isSPOCClient() {
    return this.getSettingValue(ApplicationSettingId.SPOC_CONFIG) !== '';
  }
  getSPOCURL(freeSkillId: number): string {
    const skills = readRecords(this.parsedSetting(ApplicationSettingId.SPOC_CONFIG)?.freeAndPaidSkillsInfo);
    const url = readText(skills.find((skill) => skill.freeSkillId === freeSkillId)?.paidSkillSpocUrl);
    return url.replace('{0}', () => AppHelper.getAppUser()?.email ?? '');
  }
  getUserCertificateIssuingAuthority(): string {
    const system = this.parsedSetting(ApplicationSettingId.SYSTEM_CONFIGURATION);
    return system?.userCertificateConfiguration?.defaultIssuingAuthority || 'Korval';
  }
  getLeaderboardConfiguration() {
    return this.parsedSetting(ApplicationSettingId.LEADERBOARD_CONFIGURATION) ?? '';
  }
  getKPIConfig(): Record<string, any> {
    return this.parsedSetting(ApplicationSettingId.SYSTEM_CONFIGURATION)?.kpiConfiguration || {};
  }
  allowOffline(): boolean {
    return (
      this.parsedSetting(ApplicationSettingId.CLIENT_ENTITLEMENTS)?.appEntitlements?.allowOffline ?? false
    );
  }
  getModuleCertificateConfiguration() {
    return this.parsedSetting(ApplicationSettingId.MODULE_CERTIFICATE_PREFERENCES) ?? '';
  }
  isSelfServiceEnabled() {
    return isTrueText(this.getSettingValue(ApplicationSettingId.SELF_SERVICE_ENABLED));
  }
  disablePasswordChange() {
    return isTrueText(this.getSettingValue(ApplicationSettingId.DISALLOW_STUDENTS_CHANGING_PASSWORD));
  }
  disableProfileEdit() {
    return isTrueText(this.getSettingValue(ApplicationSettingId.DISALLOW_STUDENTS_CHANGING_PROFILE));
  }
  isApiResponseCachingEnabled(): boolean {
    const system = this.parsedSetting(ApplicationSettingId.SYSTEM_CONFIGURATION);
    return system?.apiResponseCachingConfiguration?.isEnabled ?? false;
  }
  isPasswordSalted() {
    return Boolean(this.parsedSetting(ApplicationSettingId.SECURITY_SETTINGS)?.isPasswordSalted);
  }
  isNLPSearchEnabled() {
    return this.getSettingValue(ApplicationSettingId.NLP_SEARCH_CONFIGURATION) !== '';
  }
  getDefaultSearchSortType() {
    return readText(this.parsedSetting(ApplicationSettingId.NLP_SEARCH_CONFIGURATION)?.defaultSortType);
  }
  getPasswordComplexityRegex() {
    return this.getSettingValue(ApplicationSettingId.PASSWORD_COMPLEXITY);
  }
  get getLearningWalletConfig(): Record<string, any> {
    this.learningWalletConfig ??=
      this.parsedSetting(ApplicationSettingId.LEARNING_WALLET_CONFIGURATION) ?? {};
    return this.learningWalletConfig ?? {};
  }

  getFullName() {
    return `${this.firstName} ${this.lastName}`;
  }
  getThumbnailUrl() {
    return fileNames.getThumbnailUrl(this.userImage);
  }
  getUserProfileImage() {
    return this.userImage;
  }
  getUserId() {
    return this.userId;
  }
  isMe(userName: string) {
    return this.userName.toLowerCase() === String(userName ?? '').toLowerCase();
  }
  isK12Segment() {
    return this.clientSegment === User.ClientSegments.K12;
  }
  isRestrictedAdminUser() {
    return this.restrictedAdminConfiguration.length > 0;
  }
  isSuperAdmin() {
    return this.allowedContexts.includes(UserContexts.ADMINISTRATOR) && !this.isRestrictedAdminUser();
  }
  isLoggingEnabled() {
    return this.dbPointer.toLowerCase() === 'glevo';
  }
  getUserUdfAssociation(): Record<number, string> {
    const fields: { fieldId: number; fieldValue: string }[] =
      AppHelper.getAppUser()?.organizationalMetaDataFields ?? [];
    return Object.fromEntries(
      fields.filter(({ fieldValue }) => fieldValue).map(({ fieldId, fieldValue }) => [fieldId, fieldValue]),
    );
  }
  getBaseUserContext() {
    return this.baseUserContext;
  }
  getClientSegmentCls() {
    return '';
  }

  setFirstName(firstName: string) {
    this.firstName = firstName;
  }
  setLastName(lastName: string) {
    this.lastName = lastName;
  }
  setPassword(password: string) {
    this.password = password;
  }
  setEmail(email: string) {
    this.email = email;
  }
  setUserImage(userImage: string) {
    this.userImage = userImage;
  }
  setOrganisationMetaFields(fields: { fieldId: number; fieldValue: string }[]) {
    this.organizationalMetaDataFields = fields;
  }
  setUserApplicationSettings(settings: ApplicationSetting[]) {
    this.applicationSettings = settings;
  }
  setAllowedContexts(contexts: number[]) {
    this.allowedContexts = [...contexts];
  }
  updateWalletBalance(amount: number) {
    this.walletBalance = amount;
  }

  determineUserContext(_record?: UserRecord): number | undefined {
    return undefined;
  }
  getPermittedUserContexts(): number[] | undefined {
    return undefined;
  }
  canAddPrograms(): boolean {
    return unimplemented('canAddPrograms');
  }
  canAddSubjects(): boolean {
    return unimplemented('canAddSubjects');
  }
  canEditActivity(_activity?: unknown): boolean {
    return unimplemented('canEditActivity');
  }
  canEditActivitySettings(): boolean {
    return unimplemented('canEditActivitySettings');
  }
}
