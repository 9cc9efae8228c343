import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { type ContestId, findNewContests, rememberContest } from '../../leaderboard/newContests';
import { type Load, registry } from '../../shell/registry';
import { acceptTermsAndCondition, getTermsAndConditionContext } from '../dashboard/signInConsent';
import { canShowAppSwitchModal } from './appSwitchSchedule';
import { fetchCoachingList, isCoachingStrict } from './fetchCoachingList';
import { findSurveyList } from './findSurveyList';
import { initAppSwitchDynamicUrl } from './initAppSwitchDynamicUrl';
import { readLaunchNotification } from './launchNotification';
import type { PopupKind } from './popupKinds';
import { getStandaloneSurvey } from './requests';
import { languageChoiceKey } from './switchLanguage';

/** What the pop-ups of the home screen may do with it. */
export interface PopupHost {
  navigation: Navigation;
  /** The pop-up has done its part. */
  finish: () => void;
  /** The first of a list has; the next one follows. */
  advance: () => void;
  /** Looks again whether there is something to show. */
  findAgain: () => void;
  /** False when the user is still signed in. */
  proceedLogout: () => Promise<boolean>;
}

interface HomePopup {
  /** What is due now; nothing when there is nothing. */
  find: () => unknown;
  load: Load;
  /** The properties of the pop-up beside its handle (`forwardedRef`) and `navigation`. */
  getProps: (data: any, host: PopupHost) => object;
}

/** Nobody signed in has to sign something, or there is no text to sign. */
async function findConsent() {
  const consent = await getTermsAndConditionContext().catch((failure) => {
    if (typeof failure === 'string') return null;
    throw failure;
  });
  return consent?.message ? consent : null;
}

const acceptConsent = () =>
  acceptTermsAndCondition().catch(() =>
    showFailureBriefly(CurrentLanguage.Language.termsAndConditions.notSaved),
  );

/**
 * Offline it could not be saved, and it cannot be put off. Servers that take the language for the usual one may keep
 * none: whoever has chosen is not asked again.
 */
async function mustChooseLanguage() {
  const isAsked =
    AppHelper.canSupportVariableLanguages &&
    ApplicationSettingsHelper.getCapturePreferredLanguage &&
    !AppHelper.getAppUser().userPreferredLanguage &&
    AppHelper.getOnlineStatus();
  return isAsked && !(await StorageHelper.getItemOrNull(languageChoiceKey()));
}

const canOpenSurveys = () =>
  ApplicationSettingsHelper.openSurveyInCustomTab || Boolean(registry.screens().SURVEY_VIEW?.load);

const findMandatorySurveys = async () =>
  ApplicationSettingsHelper.isStandAloneSurveysEnabled && findSurveyList()
    ? (await getStandaloneSurvey()).mandatorySurveys
    : null;

/** The newest delivery defect; one client's staff hear of theirs at every start. */
async function findLapse() {
  if (!AppHelper.isHeilaind()) return null;
  const [{ getLapseData }, { LapseAlertsAPIHelper }] = await Promise.all([
    import('../../manager/getLapseData'),
    import('../../manager/LapseAlertsAPIHelper'),
  ]);
  return getLapseData(await LapseAlertsAPIHelper.getAlertByUserName(), true)[0]?.data[0];
}

/** Every kind of pop-up that the home screen can show. One that is not built has no row and is never due. */
export const homePopups: Partial<Record<PopupKind, HomePopup>> = {
  TERMS_AND_CONDITIONS_CONSENT: {
    find: findConsent,
    load: async () => (await import('./ESignatureConsentModal')).ESignatureConsentModal,
    getProps: (data, { finish, proceedLogout }) => ({
      data,
      onAccept: () => {
        void acceptConsent();
        finish();
      },
      onReject: proceedLogout,
    }),
  },
  PUSH_NOTIFICATION: {
    find: async () => {
      const notice = await readLaunchNotification();
      return notice && [notice];
    },
    load: async () => (await import('./NotificationPopup')).NotificationPopup,
    getProps: ([notice], { advance }) => ({ notice, onClose: advance }),
  },
  LANGUAGE_PICKER: {
    find: mustChooseLanguage,
    load: async () => (await import('./LanguagePickerModal')).LanguagePickerModal,
    getProps: (_, { finish }) => ({ isInitialLanguagePicker: true, onClose: finish }),
  },
  APP_SWITCH: {
    // Asking uses a reminder up, and a chosen language starts the home screen anew before it could be read.
    find: async () => !(await mustChooseLanguage()) && canShowAppSwitchModal(),
    load: async () => (await import('./AppSwitchModal')).AppSwitchModal,
    getProps: (_, { finish }) => ({
      onReminderClick: finish,
      onClose: finish,
      onDownloadClick: () => {
        finish();
        void initAppSwitchDynamicUrl();
      },
    }),
  },
  CLASSROOM_LIVE_PROVIDER: {
    find: () => StorageHelper.getItemOrNull<string>(StorageHelper.keys.keyClassroomLiveSessionId),
    load: async () => (await import('./ClassroomLiveSessionProviderModal')).ClassroomLiveSessionProviderModal,
    getProps: (sessionId, { finish }) => ({ getSessionId: () => sessionId, onClose: finish }),
  },
  BLOCKING: {
    find: isCoachingStrict,
    load: async () => (await import('./BlockerModal')).BlockerModal,
    getProps: (_, { finish, navigation }) => ({
      onModalOpened: () => void fetchCoachingList(navigation, finish),
    }),
  },
  MANDATORY_SURVEY: {
    find: findMandatorySurveys,
    load: async () =>
      (await import('./MandatoryStandAloneSurveyListModal')).MandatoryStandAloneSurveyListModal,
    getProps: (mandatoryStandaloneSurveys, { finish, findAgain }) => ({
      mandatoryStandaloneSurveys,
      onClose: finish,
      onCloseSurvey: findAgain,
    }),
  },
  PENDING_SURVEY: {
    find: () => (canOpenSurveys() ? AppHelper.getAppUser().pendingSurveys : null),
    load: async () => (await import('./FeedbackSurveyModal')).FeedbackSurveyModal,
    getProps: (pendingSurveys, { advance }) => ({
      pendingSurveys,
      onSurveyComplete: advance,
      onClose: advance,
    }),
  },
  LAPSE: {
    find: findLapse,
    load: async () => (await import('./LapseHistoryItemModal')).LapseHistoryItemModal,
    getProps: (data, { finish }) => ({ data, onClose: finish }),
  },
  CONTEST: {
    find: findNewContests,
    load: async () => (await import('./NewContestModal')).NewContestModal,
    getProps: (contests, { advance, finish }) => ({
      contests,
      onClose: (contestId: ContestId) => {
        void rememberContest(contestId);
        advance();
      },
      // It comes back with the next start.
      onDismiss: finish,
    }),
  },
};
