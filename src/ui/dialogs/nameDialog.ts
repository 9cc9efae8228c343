/**
 * In browsers, gives a dialog the name that screen readers say: its heading or, without one, its first text.
 */
export function nameDialog(content: unknown) {
  const box = content as Partial<HTMLElement> | null;
  const words = box?.querySelector?.('h1, h2, h3') ?? box?.querySelector?.('[dir=auto]');
  if (words?.textContent) box?.closest?.('[role=dialog]')?.setAttribute('aria-label', words.textContent);
}
