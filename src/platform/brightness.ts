export interface Brightness {
  /** 0 to 1, or null where it cannot be read. */
  get(): Promise<number | null>;
  /** False where it cannot be set. */
  set(brightness: number): Promise<boolean>;
}

/** No installed package reaches the screen's brightness: what uses this goes on without it. */
export const brightness: Brightness = {
  get: async () => null,
  set: async () => false,
};
