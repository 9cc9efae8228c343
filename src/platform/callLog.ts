export interface RecordedCall {
  name: string;
  args: unknown[];
}

/** Records the calls to a vendor's client that is not part of this build, for development and tests. */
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
