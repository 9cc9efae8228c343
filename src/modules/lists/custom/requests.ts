import { AppHelper } from '../../../core/AppHelper';
import { readRecords } from '../../../core/lib/readValues';
import { urlPart } from '../../../core/lib/urlPart';
import { type MethodType, MethodTypes } from '../../../core/requests/AjaxCaller';
import { getJson, postJson } from '../../../core/requests/request';
import { LiveClassHelper } from '../../../live/LiveClassHelper';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { getAllProviders } from '../../../search/requests';

/** A list of modules that the organisation has set up itself. */
export interface CustomList {
  /** Without "http" it begins at the platform's own server. */
  url: string;
  /** POST gives cards in pages; everything else one list of what is to do. */
  apiCallType?: MethodType | '';
  /** Fields of the body for POST, else texts such as "team=4" for the query. */
  params?: Record<string, unknown> | string[];
}

export const PAGE_SIZE = 10;

export const isPaged = ({ apiCallType }: CustomList) => apiCallType === MethodTypes.POST;

const isAbsolute = (url: string) => url.startsWith('http');
const addressOf = (url: string) => (isAbsolute(url) ? url : AppHelper.getServerUrl() + url);

/** The organisation names these addresses itself, so they are not among the servers that get the token anyway. */
const withToken = () => ({ headers: [{ name: 'userToken', value: AppHelper.retrieveUserToken() ?? '' }] });

const readModules = (records: unknown) =>
  readRecords<LearnerModuleRecord>(records).map((record) => new LearnerModule(record));

/** Rows without a provider's name are better than none. */
const loadProviders = () => getAllProviders().catch(() => []);

export async function getCustomModuleWidgetModules({ url, params }: CustomList, skipCount: number) {
  const isEmpty = Object.keys(params ?? {}).length === 0;
  const body = isEmpty ? undefined : { ...params, pageSize: PAGE_SIZE, skipCount, stringParameter: '' };
  const [reply] = await Promise.all([
    postJson(addressOf(url), body, isAbsolute(url) ? withToken() : {}),
    loadProviders(),
  ]);
  const totalCount = Number(reply?.totalRecordsCount) || 0;
  return { items: totalCount > 0 ? readModules(reply.results) : [], totalCount };
}

export async function getCustomTodoModules({ url, params }: CustomList) {
  const { userId, dbPointer } = AppHelper.getAppUser();
  const more = Array.isArray(params) ? params : [];
  const query = [`userId=${urlPart(userId)}`, `dbPointer=${urlPart(dbPointer)}`, ...more].join('&');
  const serviceUrl = `${addressOf(url)}?${query}`;
  const [reply] = await Promise.all([getJson(serviceUrl, withToken()), loadProviders()]);
  const items = readModules(reply?.pendingModules);
  await LiveClassHelper.fetchLiveSessionDetails(items.filter((module) => module.isLiveModule()));
  return { items, totalCount: Number(reply?.totalCount) || 0, serviceUrl };
}
