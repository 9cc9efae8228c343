import { originOf } from '../../core/session/trustedOrigins';
import { buildSettings } from '../../platform/buildSettings';
import { ApiHelper } from '../../shell/links/ApiHelper';

const MOBILE = 'q=mobile';
const BRIDGE_PATH = '/ssoservice/sso/initiatesinglesignon';

const isBridge = (url: string) => {
  const bridge = originOf(buildSettings.SIGN_ON_PAGES_URL);
  return (bridge !== null && originOf(url) === bridge) || url.includes(BRIDGE_PATH);
};

/** Lets the platform's sign-on bridge know that a phone asks. */
export function addMobileIdentityParameter(url: string): string {
  const mark = url.indexOf('?');
  if (mark < 0) return `${url}?${MOBILE}`;
  return mark === url.length - 1 ? url + MOBILE : `${url}&${MOBILE}`;
}

/** The sign-on page of one of the organisation's providers. */
export function signOnAddress(url: string, organizationUrl: string): string {
  const complete = ApiHelper.checkInCompleteUrl(url) ? url + encodeURIComponent(organizationUrl) : url;
  return isBridge(complete) ? addMobileIdentityParameter(complete) : complete;
}
