import { findAccount } from '../data/accounts.ts';
import { type Organisation, organisationOf, organisations } from '../data/organisations.ts';
import { badRequest, route } from '../router.ts';
import { passwordLinks } from '../signInAnswer.ts';
import { signOnTokens } from '../signOnTokens.ts';

const addresses = {
  apiUrl: '{origin}/main/',
  webUrl: '{origin}/web/',
  pelisandUrl: '{origin}/live/',
  pelisandWebUrl: '{origin}/live-web/',
};

const answer = (isKnown: unknown) =>
  isKnown ? { isAuthenticated: true, ...addresses } : { isAuthenticated: false };

/** How an organisation looks and signs in, and the edition that the app switches to for it. */
function clientConfiguration({
  dbPointer,
  name,
  host,
  colour,
  hasEdition,
  authManager,
  languages,
}: Organisation) {
  return {
    clientIdentifier: dbPointer,
    dbPointer,
    themeColor: colour,
    clientUrl: `https://${host}`,
    serverUrl: addresses.apiUrl,
    authManager,
    toplogo: `{origin}/assets/logos/${dbPointer}.svg`,
    uiOptions_hideLoginForm: false,
    providerUrl: [{ buttonText: `${name} account`, url: `{origin}/web/sign-on/${dbPointer}?where=` }],
    languages,
    ...(hasEdition && {
      whiteLabeledAppConfigs: {
        APP_NAME: name,
        ENV: dbPointer.toLowerCase(),
        THEME_NAME: 'Korval',
        LOGIN_LOGO: 'LoginLogo',
        ISSPECIFIC: 'true',
        ALLOW_LOGIN: 'true',
        DISABLE_FORGOT_CREDENTIALS: 'false',
        SPLASHSCREEN: 'false',
        SCREENSHOTENABLED: 'true',
        PELISANDURL: addresses.pelisandUrl,
        PELISANDWEBURL: addresses.pelisandWebUrl,
      },
    }),
  };
}

const hostOf = (address: string) =>
  address
    .replace(/^\w+:\/\//, '')
    .split('/')[0]
    .toLowerCase();

/** The authentication service: which servers belong to a user, a token or an organisation. */
export const discovery = [
  route('POST', '/auth/v1/realmdiscovery/', ({ body }) => {
    const { clientIdentifier, stringParameter, forgotPasswordString, userName } = body;
    if (clientIdentifier) return answer(organisationOf(String(clientIdentifier)));
    if (stringParameter) return answer(signOnTokens.read(String(stringParameter).split('?')[0]));
    if (forgotPasswordString) return answer(passwordLinks.read(forgotPasswordString));
    return answer(findAccount(String(userName ?? '')));
  }),

  route('POST', '/auth/v1/realmdiscovery/forgotcredentials/', ({ body }) =>
    answer(findAccount(String(body.userName || body.email || ''), String(body.dbpointer ?? ''))),
  ),

  route('POST', '/auth/v1/realmdiscovery/client/', ({ body }) => {
    const dbPointer = String(body.dbPointer ?? body.dbpointer ?? '');
    const host = hostOf(String(body.url ?? ''));
    const found = dbPointer ? organisationOf(dbPointer) : organisations.find((one) => one.host === host);
    if (!found) throw badRequest('There is no organisation at this address.');
    return clientConfiguration(found);
  }),
];
