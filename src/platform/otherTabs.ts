/**
 * Calls the listener when another tab of the browser deletes this key of `keyValueStorage`. Returns how to
 * unsubscribe.
 */
export const onDeletedByOtherTab =
  (_key: string, _listener: () => void): (() => void) =>
  () => {};
