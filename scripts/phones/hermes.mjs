// A JavaScript world with only those globals that Hermes, the engine on phones, has. Node.js has many more.
import { createContext, runInContext } from 'node:vm';

const globals = `
  globalThis Object Function Array Boolean Number BigInt String Symbol Date RegExp Math JSON Map Set WeakMap WeakSet
  WeakRef Promise Proxy Reflect Intl Error AggregateError EvalError RangeError ReferenceError SyntaxError TypeError
  URIError ArrayBuffer DataView Int8Array Uint8Array Uint8ClampedArray Int16Array Uint16Array Int32Array Uint32Array
  Float32Array Float64Array BigInt64Array BigUint64Array NaN Infinity undefined eval parseInt parseFloat isNaN
  isFinite escape unescape decodeURI decodeURIComponent encodeURI encodeURIComponent`;

const missing = {
  Array: 'fromAsync',
  'Array.prototype': 'toSorted',
  Object: 'groupBy',
  Map: 'groupBy',
  Promise: 'withResolvers try',
  RegExp: 'escape',
  'Set.prototype': 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom',
  'String.prototype': 'isWellFormed toWellFormed',
  'ArrayBuffer.prototype': 'transfer transferToFixedLength resize',
  Uint8Array: 'fromBase64 fromHex',
  'Uint8Array.prototype': 'toBase64 toHex setFromBase64 setFromHex',
  'Object.getPrototypeOf(Int8Array.prototype)': 'toSorted toReversed with',
  'Object.getPrototypeOf(Object.getPrototypeOf([][Symbol.iterator]()))':
    'map filter take drop flatMap reduce toArray forEach some every find',
  Intl: 'PluralRules RelativeTimeFormat ListFormat Segmenter DisplayNames Locale DurationFormat supportedValuesOf',
};

const words = (text) => text.trim().split(/\s+/);

/**
 * Makes a world with the globals of Hermes. Returns its global object, and `evaluate`, which runs code in it.
 */
export function createWorld() {
  const world = createContext({});
  const evaluate = (source, filename) => runInContext(source, world, { filename });
  const known = words(globals);
  for (const name of evaluate('Object.getOwnPropertyNames(globalThis)')) {
    if (!known.includes(name)) evaluate(`delete globalThis[${JSON.stringify(name)}]`);
  }
  for (const [owner, names] of Object.entries(missing)) {
    for (const name of words(names)) evaluate(`delete (${owner})[${JSON.stringify(name)}]`);
  }
  return { world: evaluate('globalThis'), evaluate };
}
