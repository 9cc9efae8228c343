import { expect, it } from 'vitest';
import { english } from '../../../src/core/languages/en/index.ts';
import { commonTexts } from './index.ts';

type Node = string | { [key: string]: Node };

const valuesOf = (text: string) => [...new Set(text.match(/%\w+%/g))].sort().join();

/** Paths of texts whose placeholders differ from those of the English text. */
const unlike = (own: Node, base: Node, path: string): string[] =>
  typeof own === 'string'
    ? valuesOf(own) === valuesOf(String(base))
      ? []
      : [path]
    : Object.keys(own).flatMap((key) => unlike(own[key], (base as typeof own)[key], `${path}.${key}`));

it.each(Object.entries(commonTexts))(
  '%s: the texts hold the same values as the English ones',
  (key, { texts }) => {
    expect(unlike(texts as Node, english, key)).toEqual([]);
  },
);
