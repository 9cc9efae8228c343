export interface RecordedCall {
  name: string;
  args: unknown[];
}

/** Remembers what a vendor's client was asked where there is none, for development and tests. */
export function createCallLog(): { calls: RecordedCall[]; record(name: string, ...args: unknown[]): void } {
  const calls: RecordedCall[] = [];
  return {
    calls,
    record: (name, ...args) => {
      calls.push({ name, args });
      if (calls.length > 100) calls.shift();
    },
  };
}
