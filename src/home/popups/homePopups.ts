import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { type ContestId, findNewContests, rememberContest } from '../../leaderboard/newContests';
import type { Load } from '../../shell/registry';
import { canOpenSurveys } from '../../webapps/openSurveyPage';
import { canShowAppSwitchModal } from './appSwitchSchedule';
import { fetchCoachingList, isCoachingStrict } from './fetchCoachingList';
import { initAppSwitchDynamicUrl } from './initAppSwitchDynamicUrl';
import { readLaunchNotification } from './launchNotification';
import type { PopupKind } from './popupKinds';
import { getStandaloneSurvey } from './requests';
import { acceptTermsAndCondition, getTermsAndConditionContext } from './signInConsent';
import { languageChoiceKey } from './switchLanguage';

/** What the home screen offers to its pop-ups. */
export interface PopupHost {
  navigation: Navigation;
  /** Closes the pop-up and removes it from the queue. */
  finish: () => void;
  /** Removes the first item of a pop-up that shows several in turn; the next one follows. */
  advance: () => void;
  /** Checks again whether the pop-up is due. */
  findAgain: () => void;
  /** Resolves to false when the logout failed and the user is still signed in. */
  proceedLogout: () => Promise<boolean>;
}

interface HomePopup {
  /** Returns the data to show, or something empty when the pop-up is not due. */
  find: () => unknown;
  load: Load;
  /** The pop-up's props, besides `forwardedRef` and `navigation`. */
  getProps: (data: any, host: PopupHost) => object;
}

/** A thrown string means that the user has nothing to sign; any other failure is checked again later. */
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
 * Whether the user still has to choose a first language. Not while offline: the picker can't be closed
 * without saving. Servers may store nothing for the default language, so the device remembers the choice,
 * too.
 */
async function mustChooseLanguage() {
  const isAsked =
    AppHelper.canSupportVariableLanguages &&
    ApplicationSettingsHelper.getCapturePreferredLanguage &&
    !AppHelper.getAppUser().userPreferredLanguage &&
    AppHelper.getOnlineStatus();
  return isAsked && !(await StorageHelper.getItemOrNull(languageChoiceKey()));
}

const findMandatorySurveys = async () =>
  ApplicationSettingsHelper.isStandAloneSurveysEnabled
    ? (await getStandaloneSurvey()).mandatorySurveys
    : null;

/** The newest delivery defect. One client's staff see theirs at every start. */
async function findLapse() {
  if (!AppHelper.isHeilaind()) return null;
  const [{ getLapseData }, { LapseAlertsAPIHelper }] = await Promise.all([
    import('../../manager/getLapseData'),
    import('../../manager/LapseAlertsAPIHelper'),
  ]);
  return getLapseData(await LapseAlertsAPIHelper.getAlertByUserName(), true)[0]?.data[0];
}

/** The pop-ups of the home screen. A kind without an entry is never shown. */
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
    // `canShowAppSwitchModal` marks the reminder as shown, so the language comes first: choosing it restarts
    // the home screen, which would close the reminder unread.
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
      onSurveyComplete: () => {
        // The home opens again after a time offline, and must not ask for the same survey again.
        const user = AppHelper.getAppUser();
        user.pendingSurveys = user.pendingSurveys.filter((survey) => survey !== pendingSurveys[0]);
        advance();
      },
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
      // A dismissed contest is not remembered: it is announced again at the next start.
      onDismiss: finish,
    }),
  },
};
