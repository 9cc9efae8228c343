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
  // Where and under what the app reports. Servers name these fields in several ways.
  telemetryConnectionString?: string | null;
  telemetry_connection_string?: string | null;
  deploymentRegion?: string | null;
  deployment_region?: string | null;
  userIdentity?: string | number | null;
  telemetrySessionId?: string | number | null;
  telemetry_session_id?: string | number | null;
  sessionTelemetryId?: string | number | null;
}

/** The authentication service's answer: where a tenant's servers are. */
export interface AuthServiceAnswer {
  /** The service knows whom it was asked about. */
  isAuthenticated?: boolean;
  apiUrl?: string;
  webUrl?: string;
  pelisandUrl?: string;
  pelisandWebUrl?: string;
}
