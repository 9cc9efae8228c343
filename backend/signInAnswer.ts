import { createHash, randomUUID } from 'node:crypto';
import { type Account, Context, reporteesOf } from './data/accounts.ts';
import { applicationSettingsOf, passwordPolicy } from './data/applicationSettings.ts';
import { organisationOf } from './data/organisations.ts';
import { servicesOf } from './data/services.ts';
import { terminologyOf } from './data/terminology.ts';
import { metaInformationOf, userFieldsOf } from './data/userFields.ts';
import { startSession } from './sessions.ts';
import { MINUTE, tokenStore } from './tokens.ts';
import { balanceOf } from './wallet.ts';

/** Why a sign-in was refused; the app has a text for each. */
export const SignInFailure = { WRONG_CREDENTIALS: 1 } as const;

/** What a person still has to do before a session starts. */
interface PendingSignIn {
  userId: number;
  isRecovery: boolean;
  isCleared: boolean;
  wrongCodes: number;
  sentCodes: number;
}

export const pendingSignIns = tokenStore<PendingSignIn>('pending sign-ins');

/** References that allow setting a new password once; `pending` is the sign-in that waits for it. */
export const passwordLinks = tokenStore<{ userId: number; isWelcome: boolean; pending?: PendingSignIn }>(
  'password links',
);

/** Each new picture has an address of its own: devices keep the pictures that they have loaded. */
const userPicture = ({ userId, picture }: Account) => {
  const name = picture ? `${userId}-${createHash('md5').update(picture).digest('hex')}.jpg` : `${userId}.svg`;
  return `{origin}/assets/people/${name}`;
};

export function userRecord(account: Account) {
  const { userId, userName, firstName, lastName, email, mobileNumber, dbPointer, userStatus } = account;
  const organisation = organisationOf(dbPointer);
  return {
    userId,
    userName,
    firstName,
    lastName,
    email,
    mobileNumber,
    dbPointer,
    userStatus,
    roleName: account.jobTitle,
    userImage: userPicture(account),
    organizationName: organisation?.name ?? '',
    clientSegment: organisation?.segment,
    contexts: JSON.stringify(account.contexts),
    createdOn: account.createdOn,
  };
}

const startPending = ({ userId }: Account, isRecovery: boolean): PendingSignIn => ({
  userId,
  isRecovery,
  isCleared: false,
  wrongCodes: 0,
  sentCodes: 0,
});

/** The part of a sign-in reply that makes the app ask for a one-time code. */
export const codeStep = (account: Account, isRecovery: boolean) => ({
  intermediateToken: pendingSignIns.issue(startPending(account, isRecovery), 10 * MINUTE),
  additionalAuthStep: 1,
  availableAdditionalAuthSteps: [
    {
      authStepType: 1,
      additionalConfig: {
        isNumericOnly: true,
        otpLength: 4,
        resendOtpIntervalSecs: 30,
        allowedRetryCount: 3,
      },
    },
  ],
  initialPasswordSetup: account.needsFirstPassword ? 1 : 0,
});

/** What the app needs to let somebody choose a new password. */
export const newPasswordInput = ({ userId }: Account, pending?: PendingSignIn) => ({
  data: passwordLinks.issue({ userId, isWelcome: false, pending }, 60 * MINUTE),
  passwordComplexityRules: passwordPolicy.rules,
  passwordRegex: passwordPolicy.regex,
});

export const refusedSignIn = (authFailureReasonCode: number = SignInFailure.WRONG_CREDENTIALS) => ({
  authResult: false,
  authFailureReasonCode,
});

/** The reply to somebody who has proved who they are: a session, or the step that is still missing. */
export function answerSignIn(account: Account) {
  const { userId, dbPointer, contexts } = account;
  const authenticatedUser = { userId, dbPointer, contexts: JSON.stringify(contexts) };
  if (account.oneTimeCode) return { authResult: true, authenticatedUser, ...codeStep(account, false) };
  if (!account.needsFirstPassword) return sessionAnswer(account);
  const pending = startPending(account, false);
  const { data, ...policy } = newPasswordInput(account, pending);
  return {
    authResult: true,
    authenticatedUser,
    isDefaultPasswordChangeFlow: true,
    intermediateToken: pendingSignIns.issue(pending, 60 * MINUTE),
    passwordResetData: data,
    ...policy,
  };
}

/** Agreements that the app asks for once somebody is signed in. */
export const pendingSignaturesOf = ({ hasToSign }: Account) =>
  hasToSign ? [{ userContext: Context.LEARNER, signatureId: 71, entityType: 4 }] : [];

export function sessionAnswer(account: Account, tokens = startSession(account)) {
  return {
    authResult: true,
    authFailureReasonCode: 0,
    ...tokens,
    isDefaultPasswordChangeFlow: false,
    intermediateToken: '',
    additionalAuthStep: 0,
    availableAdditionalAuthSteps: [],
    initialPasswordSetup: 0,
    userIdentity: randomUUID(),
    telemetryConnectionString:
      'InstrumentationKey=5b0c2d5e-7c1f-4d4e-9a30-0000korval00;IngestionEndpoint={origin}/svc/telemetry/',
    deploymentRegion: 'local',
    msvcConfig: servicesOf(account.dbPointer),
    terminologyInfoString: JSON.stringify(terminologyOf(account.dbPointer)),
    userSearchWidgetConfigString: JSON.stringify([
      { key: 'userFullName', name: 'Name' },
      { key: 'userName', name: 'User name' },
      { key: 'location', name: 'Location' },
      { key: 'business_unit', name: 'Business unit' },
    ]),
    metaInformation: metaInformationOf(account),
    organizationalMetaDataFields: userFieldsOf(account),
    isUserOnboarded: true,
    userLoginESignature: pendingSignaturesOf(account),
    authenticatedUser: {
      ...userRecord(account),
      applicationSettings: applicationSettingsOf(account),
      userPreferredLanguage: account.language,
      hasReportees: reporteesOf(account.userId).length > 0,
      pendingSurveys: account.hasSurvey
        ? [{ contextType: 3, feedbackName: 'Safety day', previewUrl: '{origin}/web/surveys/9' }]
        : [],
      productPermissions: [],
      isAssignedSkills: true,
      walletBalance: balanceOf(account),
      targetAudienceForBanners: [],
      restrictedAdminConfiguration: [],
      userProfileUrlInfo: {},
    },
  };
}
