export interface PageLanguage {
  /** Shows screen readers and translators which language the texts are in; phones know it by themselves. */
  set(locale: string): void;
}

export const pageLanguage: PageLanguage = { set: () => undefined };
