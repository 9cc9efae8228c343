export interface ApplicationSetting {
  settingId: number;
  settingValue: string;
}

/** What core needs of the signed-in user. The user classes are models, and add the rest of what they can. */
export interface AppUser {
  firstName: string;
  lastName: string;
  userName: string;
  userId: number;
  email: string;
  mobileNumber: string;
  userImage: string;
  userStatus: number;
  dbPointer: string;
  clientSegment: string;
  organizationName: string;
  applicationSettings: ApplicationSetting[];
  allowedContexts: number[];
  organizationalMetaDataFields: { fieldId: number; fieldValue: string }[] | null | undefined;
  userPreferredLanguage: string | null;
  getSettingValue(settingId: number): string;
  allowOffline(): boolean;
  isK12Segment(): boolean;
  getFullName(): string;
}

/** The reply that every sign-in road ends in; the platform may send more fields than the app reads. */
export interface SignInResponse {
  authenticatedUser: Record<string, any>;
  accessToken?: string;
  refreshToken?: string | null;
  intermediateToken?: string | null;
  additionalAuthStep?: number;
  authResult?: number;
  metaInformation?: any;
  organizationalMetaDataFields?: any;
  isUserOnboarded?: any;
  userSearchWidgetConfigString?: string;
  msvcConfig?: Record<string, any>;
  terminologyInfoString?: string;
  [field: string]: any;
}

/** The authentication service's answer: where a tenant's servers are. */
export interface AuthServiceAnswer {
  apiUrl?: string;
  webUrl?: string;
  pelisandUrl?: string;
  pelisandWebUrl?: string;
  [field: string]: any;
}
