import { StorageHelper } from '../storage/StorageHelper';
import { createRegexPattern, escapeForwardSlashes, regexTest, removeQueryParams } from './textFunctions';

const PARAMETER = /\{[A-Za-z0-9_-]+\}/g;

let patterns: RegExp[] = [];

/** Undefined for a template that does not compile: one bad row must not break all addresses. */
function compile(template: string): RegExp | undefined {
  try {
    return createRegexPattern(`^${escapeForwardSlashes(template).replace(PARAMETER, '[A-Za-z0-9_-]+')}$`);
  } catch {
    return undefined;
  }
}

export function isTemplateMatch(template: string, path: string): boolean {
  const pattern = compile(template);
  return pattern !== undefined && regexTest(pattern, removeQueryParams(path));
}

export async function setModularMonolithApiList(list: unknown): Promise<void> {
  const templates = Array.isArray(list) ? list.filter((item) => typeof item === 'string') : [];
  patterns = templates.map(compile).filter((pattern) => pattern !== undefined);
  await StorageHelper.setItem(StorageHelper.keys.keyModularMonolithApis, JSON.stringify(templates));
}

/** Called when the server changes. The stored list stays: it belongs to the stored sign-in. */
export function forgetMovedPaths() {
  patterns = [];
}

export const isApiMovedToModularMonolith = (path: string) => {
  const bare = removeQueryParams(path);
  return patterns.some((pattern) => regexTest(pattern, bare));
};

export const modularMonolithUrl = (base: string) => `${base}modular/`;

/** The same text for both addresses of a path: the one before it has moved, and the one since. */
export const withoutModular = (url: string) => url.replaceAll('/modular/', '/');

export const apiUrl = (base: string, path: string) => base + path;

export const baseUrl = (base: string, path: string) =>
  apiUrl(isApiMovedToModularMonolith(path) ? modularMonolithUrl(base) : base, path);
