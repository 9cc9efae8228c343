const kept: Array<() => void> = [];

/** Data that lives in memory, is made on first use and starts afresh with `resetData`. */
export function seeded<T extends object>(make: () => T): { readonly now: T } {
  let value: T | undefined;
  kept.push(() => {
    value = undefined;
  });
  return {
    get now() {
      value ??= make();
      return value;
    },
  };
}

export function resetData(): void {
  for (const forget of kept) forget();
}

let lastId = 900_000;
export const newId = () => ++lastId;
