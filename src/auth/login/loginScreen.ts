import { shallowEqual } from 'react-redux';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import type { Release } from '../../platform/updates';
import { updateState } from '../../shell/store/actions';
import type { AppDispatch, AppStore } from '../../shell/store/configureStore';
import type { LoginDetails } from '../../shell/store/reducers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { observable } from '../../ui/observable';
import { getRefreshToken } from '../refreshToken';
import type { LoginScreenParams, OrganizationViewData } from '../types';

const initialFields = {
  username: '',
  password: '',
  showPassword: false,
  /** True until the stored organisation is loaded, or there turns out to be none. */
  showLoader: true,
  /** An organisation is stored on this device, and its page is loading. */
  hasOrganization: false,
  /** Somebody has begun to type or scan an organisation's address. */
  isIdentifying: false,
  /** The running build is the one under app-store review. */
  isReviewVersion: false,
  isReviewVersionDataFetched: false,
  /** The organisation's own page is shown when this, `enableClientView` and `clientViewData` are all set. */
  redirectToClientView: false,
  enableClientView: false,
  clientViewData: null as OrganizationViewData | null,
  /** The organisation's page announces failed sign-ins itself, so the login screen stays silent. */
  isOrganizationSpeaking: false,
  isResetPasswordView: false,
  /** The link that the form for a new password belongs to, if there is one. */
  passwordLink: null as string | null,
  /** The address of the sheet for sign-on pages; empty for the edition's own. */
  otpUrl: '',
  /** Added at the end of the edition's own sign-on address. */
  customAttribute: '',
  /** The last part of a guest link, which describes the live session. */
  sessionToken: '',
  isGuestSigningIn: false,
  /** True until it is clear whether the person can be signed in automatically. */
  isStarting: true,
  appVersion: '',
  release: null as Release | null,
  currentLanguage: '',
  /** The texts of `currentLanguage` are loaded. Until then the form is in English. */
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

/** What the parts of one login screen share, such as its fields and the link that it follows. */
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

    /** The refresh token of whoever is still signed in. With `forceRelogin`, only `params` has it. */
    async findRefreshToken(): Promise<string | null> {
      return this.params.refreshToken || getRefreshToken();
    },
    /** Repeats the last sign-in by a stored or a given token. */
    tryAgain: async (): Promise<void> => {},
    /** The link that was followed last. The next sign-in opens what it asks for. */
    authUrl: null as string | null,
    /** The token of the link that has signed in last. */
    linkToken: '',
    sheet: { current: null as ModalBoxHandle | null },
    /**
     * Set once a link has arrived while the screen was open, and resolved once it is followed. It may ask something,
     * open a form or sign in somebody else.
     */
    newLink: undefined as Promise<void> | undefined,
    /** Starts listening for further links, or starts again. */
    followLinks: () => {},
    /** Stops listening for further links. */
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
