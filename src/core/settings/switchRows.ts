import { readNumber, readText } from '../lib/readValues';
import { ApplicationSettingValueType } from './ids';
import { settingsReader } from './settingsReader';

type Source =
  | 'appEntitlements'
  | 'webEntitlements'
  | 'landingPageWidgetConfiguration'
  | 'leaderboardConfiguration'
  | 'moduleConfiguration'
  | 'peopleEvaluationConfiguration'
  | 'securitySettings'
  | 'systemConfiguration';

/** A function when the default has to be worked out. */
type Default<T> = T | (() => T);

/** One question about the organisation's settings. */
export interface SwitchRow<T> {
  typeOfValue: number;
  defaultValue: Default<T>;
  /** Dotted path of the answer; without one it stands under the switch's own name. */
  key?: string;
  searchValue?: string;
  /** Nothing works with "none": its default takes the place of that. */
  isNeeded?: boolean;
}

const { bool, string, object, array, number } = ApplicationSettingValueType;

/** On only when the setting holds the JSON true. */
export const flag = (defaultValue: Default<boolean> = false, key?: string): SwitchRow<boolean> => ({
  typeOfValue: bool,
  defaultValue,
  key,
});

/** The stored value as it is; any truthy one means on. */
export const truthy = (key?: string): SwitchRow<any> => ({ typeOfValue: object, defaultValue: false, key });

/**
 * On as the entitlement of its tab is. An organisation without any entitlements has all tabs, and so all that
 * belongs to them.
 */
export const likeTab = (tabKey?: string) =>
  flag(() => {
    const entitlements = settingsReader.appEntitlements;
    return entitlements === null || Boolean(tabKey && entitlements[tabKey]);
  });

export const product = (searchValue: string): SwitchRow<boolean> => ({
  ...flag(false, 'clientProducts'),
  searchValue,
});

export const text = (defaultValue: Default<string> = '', key?: string): SwitchRow<string> => ({
  typeOfValue: string,
  defaultValue,
  key,
});

/** A text that nothing works without, such as the address of a service. */
export const neededText = (defaultValue: Default<string>, key?: string): SwitchRow<string> => ({
  ...text(defaultValue, key),
  isNeeded: true,
});

export const count = (defaultValue: number, key?: string): SwitchRow<number> => ({
  typeOfValue: number,
  defaultValue,
  key,
});

export const list = <T = any>(key?: string): SwitchRow<T[]> => ({
  typeOfValue: array,
  defaultValue: () => [],
  key,
});

export const record = <T extends object = Record<string, any>>(
  defaultValue: () => T = () => ({}) as T,
  key?: string,
): SwitchRow<T> => ({ typeOfValue: object, defaultValue, key });

/** Nobody can do anything with a list in place of a text, or with words in place of a number. */
function isReadable(typeOfValue: number, value: unknown): boolean {
  if (typeOfValue === string) return value === null || typeof value === 'string';
  return typeOfValue !== number || !Number.isNaN(readNumber(value, Number.NaN));
}

export function readSwitch<T>(source: Source, name: string, row: SwitchRow<T>): T {
  const { key = name, typeOfValue, searchValue } = row;
  const fallback =
    typeof row.defaultValue === 'function' ? (row.defaultValue as () => T)() : row.defaultValue;
  const value = settingsReader.isApplicationConfigurationApplicable({
    configuration: settingsReader[source],
    key,
    typeOfValue,
    searchValue,
    defaultValue: fallback,
  });
  if (row.isNeeded && !readText(value)) return fallback;
  if (!isReadable(typeOfValue, value)) return fallback;
  // Where a list is searched, an empty text in its place comes back as it is.
  if (typeOfValue === bool) return Boolean(value) as T;
  // A stored null says "none"; screens rely on a text, a list or an object all the same.
  return value ?? (typeof fallback === 'string' ? '' : fallback);
}

type ValueOf<R> = R extends SwitchRow<infer T> ? T : never;

/** An object with one getter a row. */
export function gettersOf<R extends Record<string, SwitchRow<any>>>(source: Source, rows: R) {
  const getters = {} as { readonly [Name in keyof R]: ValueOf<R[Name]> };
  for (const [name, row] of Object.entries(rows)) {
    Object.defineProperty(getters, name, {
      get: () => readSwitch(source, name, row),
      enumerable: true,
      configurable: true,
    });
  }
  return getters;
}
