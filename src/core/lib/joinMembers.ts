type Joined<T> = T extends readonly [infer First, ...infer Rest] ? First & Joined<Rest> : unknown;

/**
 * Joins objects of members (functions, getters, constants) into one. The parts are asked for at the first
 * use, not while modules load, so that topics which need one another can live in files of their own.
 */
export function joinMembers<T extends readonly object[]>(parts: () => readonly [...T]): Joined<T> {
  const joined: object = {};
  let isJoined = false;
  const ready = () => {
    if (!isJoined) {
      isJoined = true;
      for (const part of parts()) Object.defineProperties(joined, Object.getOwnPropertyDescriptors(part));
    }
    return joined;
  };
  return new Proxy(joined, {
    get: (_, key) => Reflect.get(ready(), key),
    set: (_, key, value) => Reflect.set(ready(), key, value),
    has: (_, key) => Reflect.has(ready(), key),
    ownKeys: () => Reflect.ownKeys(ready()),
    getOwnPropertyDescriptor: (_, key) => Reflect.getOwnPropertyDescriptor(ready(), key),
    defineProperty: (_, key, descriptor) => Reflect.defineProperty(ready(), key, descriptor),
  }) as Joined<T>;
}
