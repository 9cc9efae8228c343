import { buildSettings } from '../../platform/buildSettings';

/** A page of the sign-on host, by its name and query. */
export const signOnPage = (name: string) => buildSettings.SIGN_ON_PAGES_URL + name;

/** Where a client's SAML sign-on begins. */
export const samlStart = (client: number) => `${buildSettings.SAML_START_URL}SSO/saml/init/${client}`;
