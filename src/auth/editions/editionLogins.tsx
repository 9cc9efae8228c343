import type { ReactElement } from 'react';
import type { EditionName } from '../../core/editions/editionTable';
import { loadable } from '../../shell/loadable';
import { moreLogin } from '../login/moreLogin';
import type { EditionLoginProps } from '../types';
import { type CredentialsLook, credentialsLooks } from './credentialsLooks';
import { type GoogleLook, googleLooks } from './googleLooks';
import { type SignOnLook, signOnLooks } from './signOnLooks';

// Loaded on demand: an edition's app needs only its own form.
const CredentialsLoginView = loadable(async () => (await moreLogin()).CredentialsLoginView);
const GoogleLoginView = loadable(async () => (await moreLogin()).GoogleLoginView);
const HafirtLoginView = loadable(async () => (await moreLogin()).HafirtLoginView);
const KregerIndonesiaLoginView = loadable(async () => (await moreLogin()).KregerIndonesiaLoginView);
const MobileNumberLoginView = loadable(async () => (await moreLogin()).MobileNumberLoginView);
const SignOnLoginView = loadable(async () => (await moreLogin()).SignOnLoginView);
const TuvessaLoginView = loadable(async () => (await moreLogin()).TuvessaLoginView);

interface EditionLogin {
  /** The form draws a logo itself, so the page around it draws none. */
  hasLogo?: boolean;
  render: (props: EditionLoginProps) => ReactElement;
}

const signOn = (look: SignOnLook): EditionLogin => ({
  hasLogo: true,
  render: (props) => <SignOnLoginView {...props} look={look} />,
});

const credentials = (look: CredentialsLook): EditionLogin => ({
  render: (props) => <CredentialsLoginView {...props} look={look} />,
});

const google = (look: GoogleLook): EditionLogin => ({
  render: (props) => <GoogleLoginView {...props} look={look} />,
});

const mobileNumber: EditionLogin = {
  hasLogo: true,
  render: (props) => <MobileNumberLoginView {...props} />,
};

const hafirt: EditionLogin = { render: (props) => <HafirtLoginView {...props} /> };

/** The editions with a sign-in form of their own, by the ENV of their configuration in small letters. */
export const editionLogins: Partial<Record<Lowercase<EditionName>, EditionLogin>> = {
  neitasbroking: signOn(signOnLooks.NeitasBroking),
  futheisplatous: signOn(signOnLooks.FutheisPlatous),
  ploubor: signOn(signOnLooks.Ploubor),
  kreibound: signOn(signOnLooks.Kreibound),
  gliwoul: signOn(signOnLooks.Gliwoul),
  vubind: signOn(signOnLooks.Vubind),
  replux: signOn(signOnLooks.Replux),
  rotel: signOn(signOnLooks.Rotel),
  futheisgaskelbuzz: signOn(signOnLooks.FutheisGaskelBuzz),
  gaskelbuzz: signOn(signOnLooks.GaskelBuzz),
  feisis: signOn(signOnLooks.Feisis),
  tusos: signOn(signOnLooks.Tusos),
  meifi: signOn(signOnLooks.Meifi),
  meifiskuskin: signOn(signOnLooks.Meifi),
  raifeirbroking: signOn(signOnLooks.RaifeirBroking),
  leilen: signOn(signOnLooks.LEILEN),
  skoutrinbank: signOn(signOnLooks.SkoutrinBank),
  thaskinms: signOn(signOnLooks.ThaskinMs),

  kregerbrunei: credentials(credentialsLooks.KregerBrunei),
  kregerbruneiintune: credentials(credentialsLooks.KregerBrunei),
  kregerbruneiuat: credentials(credentialsLooks.KregerBruneiUat),
  brouwon: credentials(credentialsLooks.BROUWON),
  kizeiminsurance: credentials(credentialsLooks.KIZEIMInsurance),
  kregersingapore: credentials(credentialsLooks.KregerSingapore),
  kregersingaporeintune: credentials(credentialsLooks.KregerSingapore),
  kregerindo: { render: (props) => <KregerIndonesiaLoginView {...props} /> },

  glaivithlimited: google(googleLooks.Glaivith),
  plahumining: google(googleLooks.PlahuMining),
  skaipaithlxp: google(googleLooks.SkaipaithLxp),

  bresond: mobileNumber,
  futheisvaigle: mobileNumber,
  hafirt,
  hafirtprod: hafirt,
  tuvessa: { hasLogo: true, render: (props) => <TuvessaLoginView {...props} /> },
};

/** Undefined for an edition that signs in with the usual form. */
export function editionLoginOf(environment = ''): EditionLogin | undefined {
  const logins: Record<string, EditionLogin | undefined> = editionLogins;
  const name = environment.toLowerCase();
  return Object.hasOwn(logins, name) ? logins[name] : undefined;
}
