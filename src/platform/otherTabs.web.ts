export function onDeletedByOtherTab(key: string, listener: () => void): () => void {
  const handleChange = (change: StorageEvent) => {
    if (change.key === key && change.newValue === null) listener();
  };
  window.addEventListener('storage', handleChange);
  return () => window.removeEventListener('storage', handleChange);
}
