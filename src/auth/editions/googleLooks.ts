import { googleAccounts } from '../../platform/accounts';
import { TextType } from '../../ui/AppText';
import type { EditionLoginProps } from '../types';
import { hasPasswordForm } from '../waysIn';
import { samlStart } from './signOnPages';

export interface GoogleLook {
  hasLogo?: boolean;
  credentials: 'always' | 'inReview' | 'never';
  titleType?: TextType;
  /** The login button has round ends. */
  isRound?: boolean;
  signOn?: { title: 'signInWithTirnole' | 'employeeLogin'; page?: () => string; isPlain?: boolean };
  hasGoogle?: boolean;
  /** Shows the form even during an automatic sign-in, when other editions hide theirs. */
  isNeverHidden?: boolean;
}

export const googleLooks = {
  Glaivith: {
    hasLogo: true,
    credentials: 'inReview',
    signOn: { title: 'signInWithTirnole', page: () => samlStart(64), isPlain: true },
    hasGoogle: true,
  },
  PlahuMining: { credentials: 'always', titleType: TextType.MBOLD, isRound: true, hasGoogle: true },
  SkaipaithLxp: { credentials: 'never', signOn: { title: 'employeeLogin' }, isNeverHidden: true },
} satisfies Record<string, GoogleLook>;

/** Whether this build can sign in with Google accounts, which need keys of their own. */
export const offersGoogle = ({ hasGoogle = false }: GoogleLook) => hasGoogle && googleAccounts.isAvailable;

export const hasCredentialsForm = (look: GoogleLook, props: Pick<EditionLoginProps, 'isReviewVersion'>) =>
  look.credentials === 'always'
    ? hasPasswordForm(props, Boolean(look.signOn) || offersGoogle(look))
    : look.credentials === 'inReview' && props.isReviewVersion;
