import { describe, expect, it } from 'vitest';
import { english } from './index';

const knownTerms = new Set(
  (
    'program skill_short skill_full module selfpaced_module live_module mooc_module classroom_module buzz ' +
    'skillmaster learner administrator survey team journey artefact ojt conditional_program conditional_skill ' +
    'course batch lesson topic teacher student'
  )
    .split(' ')
    .map((name) => `term_${name}`),
);

function textsOf(node: unknown, path = 'english'): [string, string][] {
  if (typeof node === 'string') return [[path, node]];
  return Object.entries(node as object).flatMap(([key, value]) => textsOf(value, `${path}.${key}`));
}

const texts = textsOf(english);
const pathsWhere = (isFaulty: (text: string) => boolean) =>
  texts.filter(([, text]) => isFaulty(text)).map(([path]) => path);

describe('the English texts', () => {
  it('are never empty', () => {
    expect(pathsWhere((text) => !text.trim())).toEqual([]);
  });

  it('have placeholders that can be filled: one word between two per-cent signs', () => {
    const isBroken = (line: string) => line.replace(/%\w+%/g, '').includes('%');
    expect(pathsWhere((text) => text.split('\n').some(isBroken))).toEqual([]);
  });

  it('have no braces except for known terms and the few values that callers fill in themselves', () => {
    const withoutMarks = (text: string) =>
      text
        .replace(/\{(term_\w+)_[12]\}/g, (marker, term) => (knownTerms.has(term) ? '' : marker))
        .replace(/\{(0|time)\}/g, '');
    expect(pathsWhere((text) => /[{}]/.test(withoutMarks(text)))).toEqual([]);
  });
});
