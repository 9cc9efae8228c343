/** Remembers what has the keyboard focus in a browser; the result gives it back, unless it went elsewhere since. */
export function rememberFocus(): () => void {
  if (typeof document === 'undefined') return () => {};
  const focused = document.activeElement as HTMLElement | null;
  return () => {
    const isLost = !document.activeElement || document.activeElement === document.body;
    if (isLost && focused?.isConnected) focused.focus();
  };
}
