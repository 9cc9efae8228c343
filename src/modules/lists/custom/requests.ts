import { AppHelper } from '../../../core/AppHelper';
import { readRecords } from '../../../core/lib/readValues';
import { urlPart } from '../../../core/lib/urlPart';
import { type MethodType, MethodTypes } from '../../../core/requests/AjaxCaller';
import { getJson, postJson } from '../../../core/requests/request';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { LiveClassHelper } from '../../../live/LiveClassHelper';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { getAllProviders } from '../../../models/module/requests';

/** A list of modules that the organisation has set up itself. */
export interface CustomList {
  /** An address that doesn't begin with "http" is a path on the platform's own server. */
  url: string;
  /**
   * With POST, the list consists of cards and loads in pages. Otherwise it is a to-do list that loads at
   * once.
   */
  apiCallType?: MethodType | '';
  /** For POST, the fields of the body; otherwise texts for the query, such as "team=4". */
  params?: Record<string, unknown> | string[];
}

export const PAGE_SIZE = 10;

export const isPaged = ({ apiCallType }: CustomList) => apiCallType === MethodTypes.POST;

const isAbsolute = (url: string) => url.startsWith('http');

/**
 * These addresses get the token although they aren't among the trusted servers. So they have to be in the
 * organisation's settings: a web page can open a list, too, with an address of its own.
 */
function addressOf(url: string): string {
  const widgets = readRecords(Object.values(ApplicationSettingsHelper.dashboardConfig));
  if (!widgets.some((widget) => widget.url === url)) throw new Error('The organisation has no such list');
  return isAbsolute(url) ? url : AppHelper.getServerUrl() + url;
}

const withToken = () => ({ headers: [{ name: 'userToken', value: AppHelper.retrieveUserToken() ?? '' }] });

interface PageReply {
  totalRecordsCount?: number;
  results?: LearnerModuleRecord[] | null;
}

interface TodoReply {
  totalCount?: number;
  pendingModules?: LearnerModuleRecord[] | null;
}

const readModules = (records: LearnerModuleRecord[] | null | undefined) =>
  readRecords(records).map((record) => new LearnerModule(record));

/** If the providers can't be loaded, the list is shown without their names. */
const loadProviders = () => getAllProviders().catch(() => []);

export async function getCustomModuleWidgetModules({ url, params }: CustomList, skipCount: number) {
  const isEmpty = Object.keys(params ?? {}).length === 0;
  const body = isEmpty ? undefined : { ...params, pageSize: PAGE_SIZE, skipCount, stringParameter: '' };
  const [reply] = await Promise.all([
    postJson<PageReply | null>(addressOf(url), body, isAbsolute(url) ? withToken() : {}),
    loadProviders(),
  ]);
  const totalCount = Number(reply?.totalRecordsCount) || 0;
  return { items: totalCount > 0 ? readModules(reply!.results) : [], totalCount };
}

export async function getCustomTodoModules({ url, params }: CustomList) {
  const { userId, dbPointer } = AppHelper.getAppUser();
  const more = Array.isArray(params) ? params : [];
  const query = [`userId=${urlPart(userId)}`, `dbPointer=${urlPart(dbPointer)}`, ...more].join('&');
  const serviceUrl = `${addressOf(url)}?${query}`;
  const [reply] = await Promise.all([getJson<TodoReply | null>(serviceUrl, withToken()), loadProviders()]);
  const items = readModules(reply?.pendingModules);
  await LiveClassHelper.fetchLiveSessionDetails(items.filter((module) => module.isLiveModule()));
  return { items, totalCount: Number(reply?.totalCount) || 0, serviceUrl };
}
