import { AppHelper } from '../core/AppHelper';
import { editionConfiguration } from '../core/editions/editionConfiguration';
import { postJson } from '../core/requests/request';

/**
 * The person's tenant isn't known yet, so this asks the edition's own servers: they know everybody. It
 * doesn't make them the app's servers: a link may have signed somebody in since, whose session would end.
 */
const ask = <T>(path: string, stringParameter: string): Promise<T> =>
  postJson<T>(
    AppHelper.getMicroServiceUrl(editionConfiguration().SERVER, path),
    { stringParameter },
    {
      headers: [{ name: 'Pelisand-Api-Token', value: AppHelper.getPelisandApiToken() }],
      suppressEvents: true,
    },
  );

/** The platform's user behind the e-mail address of a Google or Microsoft account. */
export const getUserByEmail = (email: string) =>
  ask<{ userName: string } | null>('api/pelisand/getUserByEmail', email);

/** A sign-on link for the user with this name. */
export const getAuthenticatedUrlForUser = (userName = '') =>
  ask<{ mobileUrl: string } | null>('api/pelisand/getAuthenticatedUrlForUser', userName);
