export function onDeletedByOtherTab(key: string, listener: () => void): () => void {
  const hear = (change: StorageEvent) => {
    if (change.key === key && change.newValue === null) listener();
  };
  window.addEventListener('storage', hear);
  return () => window.removeEventListener('storage', hear);
}
