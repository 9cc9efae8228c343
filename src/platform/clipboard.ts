export interface Clipboard {
  /** False when the system refused. */
  copy(text: string): Promise<boolean>;
  paste(): Promise<string>;
}

export const clipboard: Clipboard = {
  copy: async (text) => {
    try {
      return await (await import('expo-clipboard')).setStringAsync(text);
    } catch {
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
