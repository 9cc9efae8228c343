import type { english } from '../../../src/core/languages/en/index.ts';

type Part<T> = T extends string ? string : { [Key in keyof T]?: Part<T[Key]> };

/** Any of the app's texts, under the app's own keys. */
export type PartOfTexts = Part<typeof english>;
