/** The named members that a record has, whatever they hold. */
export const presentMembers = (record: Record<string, any>, names: readonly string[]) =>
  Object.fromEntries(names.filter((name) => Object.hasOwn(record, name)).map((name) => [name, record[name]]));
