export interface Clipboard {
  /**
   * Resolves with false if the system refuses. Browsers allow this only during a press: pass a text that has
   * to be fetched first as a promise. If that promise fails, so does this call.
   */
  copy(text: string | Promise<string>): Promise<boolean>;
  paste(): Promise<string>;
}

export const clipboard: Clipboard = {
  copy: async (text) => {
    try {
      return await (await import('expo-clipboard')).setStringAsync(await text);
    } catch {
      await text;
      return false;
    }
  },
  paste: async () => {
    try {
      return await (await import('expo-clipboard')).getStringAsync();
    } catch {
      return '';
    }
  },
};
