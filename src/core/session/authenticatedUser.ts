import { readNumeric, readRecords } from '../lib/readValues';
import { toggleScreenshot } from '../permissions/toggleScreenshot';
import { ApplicationSettingsHelper } from '../settings/ApplicationSettingsHelper';
import { session } from './session';
import type { AppUser, SignInResponse } from './types';

/** Creates the user object. The user classes are models, so they register here when they load. */
interface UserMaker {
  createUser(clientSegment: string, record: Record<string, any>): AppUser | null;
  setUserSearchWidgetConfig(text: string | undefined): void;
}

let maker: UserMaker | null = null;

export function provideUserMaker(provided: UserMaker) {
  maker = provided;
}

const SAME_NAME = [
  'firstName',
  'lastName',
  'userName',
  'password',
  'userId',
  'email',
  'roleName',
  'userImage',
  'organizationName',
  'preference',
  'clientSegment',
  'dbPointer',
  'applicationSettings',
  'hasReportees',
  'userStatus',
  'mobileNumber',
  'userProfileUrlInfo',
  'targetAudienceForBanners',
  'createdOn',
  'restrictedAdminConfiguration',
] as const;

function userRecord(response: SignInResponse): Record<string, any> {
  const user = response.authenticatedUser;
  const record: Record<string, any> = {};
  for (const name of SAME_NAME) record[name] = user[name];
  record.pendingSurveys = readRecords(user.pendingSurveys);
  record.defaultMetaValue = user.organizationMetaFieldValue;
  record.allowedContexts = user.contexts ? JSON.parse(user.contexts) : null;
  record.isAssignedSkills = user.isAssignedSkills ?? true;
  record.walletBalance = Number.parseFloat(user.walletBalance);
  record.userPreferredLanguage = user.userPreferredLanguage || null;
  if (user.productPermissions) {
    record.productPermissions = readRecords(user.productPermissions).map(({ permissionId }) =>
      readNumeric(permissionId),
    );
  }
  record.metaInformation = response.metaInformation;
  const { organizationalMetaDataFields } = response;
  record.organizationalMetaDataFields =
    organizationalMetaDataFields && readRecords(organizationalMetaDataFields);
  record.isUserOnboarded = response.isUserOnboarded;
  record.additionalAuthStep = response.additionalAuthStep || 0;
  record.intermediateToken = response.intermediateToken || null;
  record.refreshToken = response.refreshToken || null;
  return record;
}

export const authenticatedUser = {
  createAuthenticatedUserFromServerResponse(response: SignInResponse) {
    if (!maker) throw new Error('The user classes are not loaded');
    const record = userRecord(response);
    const user = maker.createUser(record.clientSegment, record);
    maker.setUserSearchWidgetConfig(response.userSearchWidgetConfigString);
    session.setAppUser(user);
    ApplicationSettingsHelper.resetApplicationSettings();
    void toggleScreenshot();
    return user;
  },
};
