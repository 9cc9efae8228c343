import type { english } from '../../../src/core/languages/en/index.ts';

type Whole<T> = T extends string ? string : { [Key in keyof T]: Whole<T[Key]> };

/** All of the app's texts, under the app's own keys: the compiler names what a language lacks. */
export type Texts = Whole<typeof english>;
