export interface Clipboard {
  /**
   * False when the system refused. Browsers want the call within the press: a text that has to be fetched first comes
   * as a promise, and its failure is passed on.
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
