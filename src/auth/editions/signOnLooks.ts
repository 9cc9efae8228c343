import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';
import type { ColorKey } from '../../core/theme/Theme';
import { buildSettings } from '../../platform/buildSettings';
import { TextType } from '../../ui/AppText';
import { signOnPage } from './signOnPages';

type LoginText = {
  [Key in keyof StringTable['loginView']]: StringTable['loginView'][Key] extends string ? Key : never;
}[keyof StringTable['loginView']];

export interface SignOnRow {
  /** A text of the language table, or one that is the same in every language. */
  title: { key: LoginText } | { text: string };
  /** The page to open; without it, the one that the sheet already has. */
  page?: () => string | undefined;
  /** The button is left out while `page` gives no address. */
  isOptional?: boolean;
  /** Background and text: theme keys, or colours. */
  colors: [ground: ColorKey | `#${string}`, text: ColorKey | `#${string}`];
  type?: TextType;
  /** A text above the button. */
  caption?: string;
}

export interface SignOnLook {
  buttons: SignOnRow[];
  /** The key of a logo that is not drawn: the form only leaves room for it. */
  blankLogo: string;
  isLowercase?: boolean;
}

export const titleOf = ({ title }: SignOnRow) =>
  'key' in title ? CurrentLanguage.Language.loginView[title.key] : title.text;

const BRAND: SignOnRow['colors'] = ['PRIMARYCOLOR', 'WHITE'];
const PLAIN: SignOnRow['colors'] = ['WHITE', 'BLACK'];
const REVERSED: SignOnRow['colors'] = ['WHITE', 'PRIMARYCOLOR'];
const NEITAS = 'NeitasBrokingLogo';
const TAIKETH = 'TaikethLogo';

const configured = (key: string) => () => AppSwitchDataHelper.getWhiteLabelAppConfig()[key] ?? '';

const single = (title: SignOnRow['title'], colors = BRAND, blankLogo = NEITAS): SignOnLook => ({
  buttons: [{ title, colors }],
  blankLogo,
});

const withSso = () => single({ key: 'loginWithSSO' });
const viaAdfs = () => single({ key: 'signInViaADFS' });

/** The forms that have a logo and one to three ways to sign on, and nothing to type in. */
export const signOnLooks = {
  NeitasBroking: single({ key: 'signInWithHRMS' }),
  FutheisPlatous: {
    buttons: [
      { title: { key: 'signInWithPlatous' }, page: configured('OTP_LOGIN_URL'), colors: REVERSED },
      {
        title: { key: 'signInWithPlatousAzure' },
        page: configured('AZURE_SSO_LOGIN_URL'),
        isOptional: true,
        colors: REVERSED,
      },
      {
        title: { key: 'signInWithPlatousMobileOtp' },
        page: configured('OTP_SSO_LOGIN_URL'),
        isOptional: true,
        colors: REVERSED,
      },
    ],
    blankLogo: NEITAS,
  },
  Ploubor: single({ key: 'signInWithGoogle' }),
  Kreibound: single({ key: 'signInViaSSO' }),
  Gliwoul: single({ key: 'signInWithGliwoul' }),
  Vubind: viaAdfs(),
  Replux: {
    buttons: [
      {
        title: { text: 'Sign-in with SSO (Recommended)' },
        page: configured('OTP_LOGIN_URL'),
        colors: BRAND,
      },
      {
        title: { text: 'Click here to proceed' },
        page: configured('OTP_LOGIN_URL_SECONDARY'),
        colors: ['#dbdfde', '#686868'],
        type: TextType.SBOLD,
        caption: '(or For Non-Email ID Users)',
      },
    ],
    blankLogo: NEITAS,
    isLowercase: true,
  },
  Rotel: single({ key: 'signInWithKorval' }, PLAIN, TAIKETH),
  FutheisGaskelBuzz: single({ key: 'signInWithKreiskel' }, PLAIN, 'FutheisGaskelBuzzLogo'),
  Feisis: withSso(),
  GaskelBuzz: single({ text: 'Sign-in with SKIBRUR ID' }, REVERSED),
  Tusos: withSso(),
  Meifi: {
    buttons: [
      { title: { key: 'employeeLogin' }, page: () => buildSettings.OTP_LOGIN_URL, colors: PLAIN },
      {
        title: { key: 'nonEmployeeLogin' },
        page: () => signOnPage(`otp.html?${new URLSearchParams({ where: buildSettings.WEBURL })}`),
        colors: PLAIN,
      },
    ],
    blankLogo: TAIKETH,
  },
  RaifeirBroking: withSso(),
  LEILEN: single({ key: 'signInWithOFFICE365' }, PLAIN, TAIKETH),
  SkoutrinBank: single({ text: 'Login' }),
  ThaskinMs: viaAdfs(),
} satisfies Record<string, SignOnLook>;
