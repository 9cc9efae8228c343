/** Picks the named members that a record has, even empty ones. */
export const presentMembers = (record: Record<string, any>, names: readonly string[]) =>
  Object.fromEntries(names.filter((name) => Object.hasOwn(record, name)).map((name) => [name, record[name]]));
