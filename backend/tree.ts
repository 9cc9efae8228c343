/** The values of the realtime database: nested records whose leaves are texts, numbers and flags. */
type Tree = Record<string, unknown>;

export interface Bounds {
  last?: number;
  upTo?: string;
}

const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null;

// The database's order of keys: whole numbers first, by value, then texts.
const isNumber = (key: string) => /^(0|-?[1-9]\d*)$/.test(key);
function byKey(left: string, right: string): number {
  if (isNumber(left) && isNumber(right)) return Number(left) - Number(right);
  if (isNumber(left) !== isNumber(right)) return isNumber(left) ? -1 : 1;
  return left < right ? -1 : left > right ? 1 : 0;
}

/** The database stores no empty records: without them, a value may become null. */
function pruned(value: unknown): unknown {
  if (!isTree(value)) return value ?? null;
  const children = Object.entries(value)
    .map(([key, child]) => [key, pruned(child)] as const)
    .filter(([, child]) => child !== null);
  return children.length > 0 ? Object.fromEntries(children) : null;
}

export const segmentsOf = (path: string) => path.split('/').filter(Boolean);

export const readAt = (root: unknown, path: string): unknown =>
  segmentsOf(path).reduce<unknown>(
    (node, key) => (isTree(node) && Object.hasOwn(node, key) ? node[key] : null),
    root,
  );

export function writeAt(root: unknown, path: string, value: unknown): unknown {
  const write = (node: unknown, [key, ...rest]: string[]): unknown => {
    if (key === undefined) return value;
    const children = isTree(node) ? node : {};
    return { ...children, [key]: write(children[key], rest) };
  };
  return pruned(write(root, segmentsOf(path)));
}

export function within(value: unknown, { last, upTo }: Bounds): unknown {
  if (!isTree(value) || (last === undefined && upTo === undefined)) return value;
  let keys = Object.keys(value).sort(byKey);
  if (upTo !== undefined) keys = keys.filter((key) => byKey(key, upTo) <= 0);
  if (last !== undefined) keys = keys.slice(-last);
  return keys.length > 0 ? Object.fromEntries(keys.map((key) => [key, value[key]])) : null;
}
