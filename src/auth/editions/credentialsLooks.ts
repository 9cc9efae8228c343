import type { StringTable } from '../../core/languages/en';
import type { ColorKey } from '../../core/theme/Theme';
import { samlStart, signOnPage } from './signOnPages';

type TitleKey =
  'usernamePlaceholder' | 'candidatePlaceholder' | 'loginIdPlaceholder' | 'loginIdPlaceholderBROUWON';

export interface CredentialsLook {
  /** The title of the user name's field. Without it the form has no fields, only sign-on buttons. */
  userNameTitle?: TitleKey & keyof StringTable['loginView'];
  signOn: { title: string | { key: 'signInWithOKTA' }; page: () => string }[];
  /**
   * Where `msalEnabled` is on, the sign-on button signs in with a Microsoft account instead of opening
   * `page`.
   */
  hasMicrosoft?: boolean;
  signOnColor?: ColorKey;
}

/** The forms with name and password, and with ways to sign on outside the app below them. */
export const credentialsLooks = {
  KregerBrunei: {
    userNameTitle: 'candidatePlaceholder',
    signOn: [
      {
        title: 'Agent Login',
        page: () => signOnPage('initsso.aspx?where=kregersgagent&relaystate=KREGERSingaporeBru'),
      },
    ],
    hasMicrosoft: true,
  },
  KregerBruneiUat: {
    userNameTitle: 'candidatePlaceholder',
    signOn: [{ title: 'Agent Login', page: () => samlStart(86) }],
    hasMicrosoft: true,
  },
  BROUWON: {
    userNameTitle: 'loginIdPlaceholderBROUWON',
    signOn: [
      { title: 'Login with BROUWON', page: () => samlStart(115) },
      { title: 'Login with GEITRAIR', page: () => samlStart(114) },
    ],
    signOnColor: 'ACCENTCOLOR',
  },
  KIZEIMInsurance: {
    userNameTitle: 'loginIdPlaceholder',
    signOn: [
      { title: { key: 'signInWithOKTA' }, page: () => signOnPage('initsso.aspx?where=kizeimlearning') },
    ],
  },
  KregerSingapore: {
    signOn: [{ title: 'Agent Login', page: () => signOnPage('initsso.aspx?where=kregersgagent') }],
    hasMicrosoft: true,
  },
} satisfies Record<string, CredentialsLook>;
