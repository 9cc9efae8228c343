import { shallowEqual } from 'react-redux';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import type { Release } from '../../platform/updates';
import { updateState } from '../../shell/store/actions';
import type { AppDispatch, AppStore } from '../../shell/store/configureStore';
import type { LoginDetails } from '../../shell/store/reducers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { observable } from '../../ui/observable';
import type { LoginScreenParams, OrganizationViewData } from '../types';

const initialFields = {
  username: '',
  password: '',
  showPassword: false,
  /** The stored organisation has still to be dealt with. */
  showLoader: true,
  /** There is one: its page is on the way. */
  hasOrganization: false,
  /** The running build is the one under app-store review. */
  isReviewVersion: false,
  isReviewVersionDataFetched: false,
  /** The organisation's own page is there, and may be seen. */
  redirectToClientView: false,
  enableClientView: false,
  clientViewData: null as OrganizationViewData | null,
  /** From its first sign-in on, that page tells of failures. */
  isOrganizationSpeaking: false,
  isResetPasswordView: false,
  /** The link that the new password is for, unless a sign-in demands it. */
  passwordLink: null as string | null,
  /** The address of the sheet for sign-on pages; empty for the edition's own. */
  otpUrl: '',
  /** Goes at the end of the edition's own address. */
  customAttribute: '',
  /** What a guest link holds. */
  sessionToken: '',
  isGuestSigningIn: false,
  /** It is still being found out who may come in by themselves. */
  isStarting: true,
  appVersion: '',
  release: null as Release | null,
  currentLanguage: '',
  /** Its texts are there: until then the form speaks English. */
  hasTexts: false,
};

export type LoginFields = typeof initialFields;

interface Surroundings {
  navigation: Navigation;
  params: LoginScreenParams;
  store: Pick<AppStore, 'dispatch' | 'getState'>;
  /** A sign-in token from the app that hosts this one. */
  launchToken: string;
}

/** What the parts of one login screen share: its fields, the link it follows, and where it stands. */
export function createLoginScreen({ navigation, params, store, launchToken }: Surroundings) {
  const fields = observable<LoginFields>({
    ...initialFields,
    currentLanguage: CurrentLanguage.languageKey,
  });
  return {
    navigation,
    params,
    launchToken,
    dispatch: store.dispatch as AppDispatch,
    get login() {
      return store.getState().loginDetails;
    },
    get isAuthenticated() {
      return store.getState().userDetails.isAuthenticated;
    },
    updateState: (changes: Partial<LoginDetails>) => void store.dispatch(updateState(changes)),

    fields,
    set(changes: Partial<LoginFields>) {
      const before = fields.get();
      const after = { ...before, ...changes };
      if (!shallowEqual(before, after)) fields.set(after);
    },

    /** The link handled last: the next sign-in leads where it asks. */
    authUrl: null as string | null,
    /** The token of the link that has signed in last. */
    linkToken: '',
    sheet: { current: null as ModalBoxHandle | null },
    /** Ends the listening for further links. */
    removeListeners: () => {},
    isClosed: false,
    timers: new Set<ReturnType<typeof setTimeout>>(),
    /** Runs something later, unless the screen has gone by then. */
    after(milliseconds: number, run: () => void) {
      const timer = setTimeout(() => {
        this.timers.delete(timer);
        run();
      }, milliseconds);
      this.timers.add(timer);
    },
    close() {
      this.isClosed = true;
      for (const timer of this.timers) clearTimeout(timer);
      this.removeListeners();
    },
  };
}

export type LoginScreen = ReturnType<typeof createLoginScreen>;
