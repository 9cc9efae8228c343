import { base64ToText } from '../../core/lib/base64';
import { parseJson } from '../../core/lib/parseJson';
import { withoutQuery } from './withoutQuery';

/**
 * What follows "/livesession/" in a guest's link: the session's number and a token. The search goes back from the
 * end: forward from each digit, it would take minutes in a long link.
 */
const GUEST_SESSION = /$(?<=\d\/(?=.)(?:[A-Za-z\d+/]{4})*(?:[A-Za-z\d+/]{2}==|[A-Za-z\d+/]{3}=)?)/;

export function checkIsGuestUrl(url: string): boolean {
  const session = withoutQuery(url).split('/livesession/')[1] ?? '';
  return session !== '' && GUEST_SESSION.test(session);
}

/** The session that the last part of a guest's link describes. */
export function readGuestSession(token: string) {
  try {
    return parseJson(base64ToText(token));
  } catch {
    return undefined;
  }
}

/**
 * Turns a guest's link to a class into the one for members of its organisation, which opens the class in
 * their own account. Null for everybody else: for them, the class's number may belong to another module.
 */
export function asMemberLink(url: string, dbPointer = ''): string | null {
  const [, link, token] = /^(.*\/l\/module\/join\/livesession\/\d+)\/(.*)/.exec(withoutQuery(url)) ?? [];
  if (!link || !checkIsGuestUrl(url)) return null;
  const organization = String(readGuestSession(token)?.clientIdentifier ?? '');
  const isOwn = organization === '' || organization.toLowerCase() === dbPointer.toLowerCase();
  return isOwn ? link : null;
}

export const PASSWORD_RESET = '/passwordreset/';

/** Of the links that open the form for a new password, all others are welcome links. */
export const isPasswordResetLink = (url: string) => url.includes(PASSWORD_RESET);

const has =
  (...parts: string[]) =>
  (url: string) =>
    parts.some((part) => url.includes(part));

/** The kinds of links that open something in the app, each with its test. */
const kinds = {
  isSkillWheel: has('/l/landingpage/fullscreen/personalizedSkillsView/wheel'),
  isLiveModule: has('/l/module/join/livesession/'),
  isQuorbiaModule: has('/module/vadorizezu/join/'),
  isQuorbeaILTSession: has('classroom/quorbia/join/'),
  isJourney: has('/journey', '/developmentPlan/'),
  isGuestUrl: checkIsGuestUrl,
  isResetPassword: has('#!/welcome/', '#!/passwordreset/'),
  isSelfPacedModule: (url: string) =>
    url.includes('/module/') && !url.includes('/module/join/') && !url.includes('/module/vadorizezu/'),
  isArtifact: has('/artifact/'),
  isModuleBasedOnLandingPageURL: (url: string) => url.toLowerCase().includes('/landingpage/'),
  recommendedViewAll: has('/l/landingPage/fullscreen/learningRecommendations'),
  isSkill: has('/skill/'),
  isMyPeopleAnalytics: has('/fororganizationalanalytics', '/organizationalanalytics'),
  isCoaching: has('/coaching'),
  isBuzz: has('/buzz'),
  isAdoptionLogger: has('/adoptionlogger'),
  isCareerAdvancement: has('/careeradvancement'),
  isTodoListLanding: has('/l/landingpage/fullscreen/pendingCourses'),
  isJourneyListLanding: has('/l/landingpage/fullscreen/developmentPlan/1/0'),
  isContentCollectionListLanding: has('/l/landingpage/fullscreen/contentCollection'),
  isContentCollection: has('/l/contentCollection'),
  isForms: has('#!/forms/'),
};

export type UrlRouteType = keyof typeof kinds;

export const getUrlRouteType = (url: string) =>
  Object.fromEntries(Object.entries(kinds).map(([kind, test]) => [kind, test(url)])) as Record<
    UrlRouteType,
    boolean
  >;
