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

/** The default, or a function that computes it. */
type Default<T> = T | (() => T);

/** One of the organisation's settings, and how to read it. */
export interface SwitchRow<T> {
  typeOfValue: number;
  defaultValue: Default<T>;
  /** The dotted path of the setting. Without it, the switch's own name is the path. */
  key?: string;
  searchValue?: string;
  /** The feature does not work without a text here: an empty one is replaced by the default. */
  isNeeded?: boolean;
}

const { bool, string, object, array, number } = ApplicationSettingValueType;

/** On only when the setting holds the JSON true. */
export const flag = (defaultValue: Default<boolean> = false, key?: string): SwitchRow<boolean> => ({
  typeOfValue: bool,
  defaultValue,
  key,
});

/** Any truthy value means on; the value is returned as it is stored. */
export const truthy = (key?: string): SwitchRow<any> => ({ typeOfValue: object, defaultValue: false, key });

/**
 * A switch that is on by default when this tab is. An organisation without any entitlements has all tabs, and
 * so everything that belongs to them.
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

/** A text that a feature cannot work without, such as the address of a service. */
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

/** A list in place of a text, or words in place of a number, count as missing. */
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
  // When a search (`searchValue`) finds an empty setting, it returns that value, not a boolean.
  if (typeOfValue === bool) return Boolean(value) as T;
  // A stored null means "none", but screens expect a text, a list or an object.
  return value ?? (typeof fallback === 'string' ? '' : fallback);
}

type ValueOf<R> = R extends SwitchRow<infer T> ? T : never;

/** An object with one getter for each row. */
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
