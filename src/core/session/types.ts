export interface ApplicationSetting {
  settingId: number;
  settingValue: string;
}

/** What core needs of the signed-in user. The user classes are models, and add the rest. */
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

/** The reply that every way to sign in ends with. Servers may send more fields than the app reads. */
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
  // Where telemetry is sent, and under which ids. Servers have several names for these fields.
  telemetryConnectionString?: string | null;
  telemetry_connection_string?: string | null;
  deploymentRegion?: string | null;
  deployment_region?: string | null;
  userIdentity?: string | number | null;
  telemetrySessionId?: string | number | null;
  telemetry_session_id?: string | number | null;
  sessionTelemetryId?: string | number | null;
}

/** The authentication service's answer: the addresses of an organisation's servers. */
export interface AuthServiceAnswer {
  /** False when the service does not know the organisation or person. */
  isAuthenticated?: boolean;
  apiUrl?: string;
  webUrl?: string;
  pelisandUrl?: string;
  pelisandWebUrl?: string;
}
