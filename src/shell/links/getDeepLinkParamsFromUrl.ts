import { base64ToText } from '../../core/lib/base64';
import { parseJson } from '../../core/lib/parseJson';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { decodeUri } from '../../platform/decodeUri';
import type { DeepLinkParams } from './DeepLinkParams';
import { getUrlRouteType, type UrlRouteType } from './urlRouteTypes';
import { withoutQuery } from './withoutQuery';

/** The text after the last occurrence of `part`; "" when there is none. */
function textAfter(url: string, part: string): string {
  const index = url.lastIndexOf(part);
  return index < 0 ? '' : url.slice(index + part.length);
}

/** The path that says what to show. In the address of a login page, it is part of the query. */
function pathOf(url: string, kind: string | RegExp): string {
  const path = withoutQuery(url);
  return path.search(kind) < 0 ? url.slice(url.search(kind)).split(/[?#&]/, 1)[0] : path;
}

const pathAfter = (url: string, part: string) => textAfter(pathOf(url, part), part);
const segmentAfter = (url: string, part: string) => pathAfter(url, part).split('/', 1)[0];

const valueIn = (url: string, name: string) => textAfter(url, `${name}=`).split(/[&#]/, 1)[0];

function decodeOr<T>(fallback: T, decode: () => T): T {
  try {
    return decode();
  } catch {
    return fallback;
  }
}

function artifactParams(url: string): DeepLinkParams {
  const token = segmentAfter(url, '/artifact/');
  const details = decodeOr<any>(undefined, () =>
    parseJson(decodeURIComponent(base64ToText(decodeURIComponent(token)))),
  );
  if (!details?.moduleId) return {};
  const hasCategory = url.includes('categoryId');
  return {
    categoryId: hasCategory ? valueIn(url, 'categoryId') : null,
    viewSource: hasCategory ? textAfter(url, '=/').split('?', 1)[0] : null,
    moduleType: ModuleTypes.ARTIFACT,
    moduleId: details.moduleId,
  };
}

function landingPageParams(url: string): DeepLinkParams {
  const moduleId = segmentAfter(url.toLowerCase(), '/landingpage/');
  // A full-screen list that the app doesn't know isn't a module: the home opens.
  if (!moduleId || moduleId === 'fullscreen') return {};
  const hasSource = url.includes('viewSource') && url.includes('categoryId');
  return {
    categoryId: hasSource ? valueIn(url, 'categoryId') : null,
    viewSource: hasSource ? valueIn(url, 'viewSource') : null,
    moduleId,
    canNavigateToModuleDetailsView: true,
  };
}

/** A link without an id only opens the home. */
const withId = (id: string, paramsOf: (id: string) => DeepLinkParams): DeepLinkParams =>
  id ? paramsOf(id) : {};

const JOURNEY = /\/journey|\/developmentplan\//;

function journeyParams(url: string): DeepLinkParams {
  const last = textAfter(pathOf(url.toLowerCase(), JOURNEY).replace(/\/+$/, ''), '/');
  return withId(/^(?:journeys?|developmentplan)$/.test(last) ? '' : last, (journeyId) => ({ journeyId }));
}

function adoptionParams(url: string): DeepLinkParams {
  const parts = pathAfter(url, '/adoptionlogger/')
    .split('/')
    .map((part) => decodeUri(part));
  const [viewSource, region, entityId] = parts;
  const [identifier, redirect] = parts.length > 4 ? [parts[3], parts[4]] : [null, parts[3]];
  const redirectUrl = decodeOr('', () => base64ToText(redirect ?? ''));
  return { viewSource, region, entityId, identifier, redirectUrl, isAdoptionLogger: true };
}

/** Checked in this order: the first kind that matches the address counts, even if its id is missing. */
const rows: [kind: UrlRouteType, parse: (url: string) => DeepLinkParams][] = [
  ['isSkillWheel', () => ({ isSkillWheel: true })],
  [
    'isSelfPacedModule',
    (url) =>
      withId(segmentAfter(url, '/module/'), (moduleId) => ({ moduleType: ModuleTypes.SELFPACED, moduleId })),
  ],
  ['isArtifact', artifactParams],
  ['isTodoListLanding', () => ({ isTodoListLanding: true })],
  ['isJourneyListLanding', () => ({ isJourneyListLanding: true })],
  ['isContentCollectionListLanding', () => ({ isContentCollectionListLanding: true })],
  [
    'isContentCollection',
    (url) =>
      withId(pathAfter(url, '/contentCollection/'), (collectionId) => ({
        isContentCollection: true,
        collectionId,
      })),
  ],
  ['recommendedViewAll', () => ({ recommendedViewAll: true })],
  ['isCoaching', () => ({ isCoaching: true })],
  ['isJourney', journeyParams],
  ['isModuleBasedOnLandingPageURL', landingPageParams],
  ['isSkill', (url) => withId(segmentAfter(url, '/skill/'), (skillId) => ({ skillId }))],
  ['isMyPeopleAnalytics', () => ({ myPeopleAnalytics: true })],
  [
    'isLiveModule',
    (url) =>
      withId(segmentAfter(url, 'module/join/livesession/'), (moduleId) => ({
        moduleType: ModuleTypes.LIVE,
        moduleId,
      })),
  ],
  ['isQuorbeaILTSession', (url) => ({ providerSessionId: segmentAfter(url, 'classroom/quorbia/join/') })],
  [
    'isQuorbiaModule',
    (url) =>
      withId(segmentAfter(url, '/module/vadorizezu/join/'), (moduleId) => ({
        moduleType: ModuleTypes.LIVE,
        moduleId,
      })),
  ],
  [
    'isBuzz',
    (url) =>
      withId(segmentAfter(url, '/programs/0/buzz/'), (buzzId) => ({ buzzId, programId: 0, contextId: 0 })),
  ],
  ['isAdoptionLogger', adoptionParams],
  ['isCareerAdvancement', () => ({ isCareerAdvancement: true })],
  ['isForms', (url) => ({ isForms: true, formData: textAfter(url, '#!/forms/') })],
];

/** What a link asks the app to show; empty when it asks for nothing special. */
export function getDeepLinkParamsFromUrl(url?: string | null): DeepLinkParams {
  if (!url) return {};
  const types = getUrlRouteType(url);
  return rows.find(([kind]) => types[kind])?.[1](url) ?? {};
}
