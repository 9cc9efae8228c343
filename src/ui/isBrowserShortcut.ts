/** Whether a key belongs to the browser: Alt with an arrow leaves the page, Ctrl or ⌘ with plus zooms it. */
export const isBrowserShortcut = ({ altKey, ctrlKey, metaKey }: KeyboardEvent) =>
  altKey || ctrlKey || metaKey;
