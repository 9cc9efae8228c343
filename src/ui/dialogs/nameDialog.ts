/** In a browser, a window without a name of its own goes by its heading, or else by the first words in it. */
export function nameDialog(content: unknown) {
  const box = content as Partial<HTMLElement> | null;
  const words = box?.querySelector?.('h1, h2, h3') ?? box?.querySelector?.('[dir=auto]');
  if (words?.textContent) box?.closest?.('[role=dialog]')?.setAttribute('aria-label', words.textContent);
}
