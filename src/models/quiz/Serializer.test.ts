import { expect, it } from 'vitest';
import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';
import { QuizQuestionContentItem } from './QuizQuestionContentItem';
import { Serializer } from './Serializer';

const item = (text: string) => `❪♀♩${text}♩╠╣❫`;
const index =
  '1♩2♩♁♩Brannoch.model.quiz.MultipleChoiceQuestion♩♀♩Brannoch.model.quiz.QuizQuestionContentItem♩';
const question = (...fields: string[]) => `${index}❪♁♩${fields.join('♩')}❫`;
const options = `╠${item('A')}═${item('B')}╣`;

it('reads a question as the server sends it', () => {
  const read = Serializer.deSerialize(
    question('2', '', options, item('Q'), '╠∏♩2╣'),
  ) as MultipleChoiceQuestion;
  expect(read).toBeInstanceOf(MultipleChoiceQuestion);
  expect(read.options.map(({ itemText, items }) => [itemText, items])).toEqual([
    ['A', []],
    ['B', []],
  ]);
  expect(read).toMatchObject({ correctAnswer: 2, question: { itemText: 'Q' }, z_correctAnswers: [2] });
  expect(read.instructions).toBeUndefined();
});

it.each([
  ['no list of right answers', ['2', '', options, item('Q')], { correctAnswer: 2, z_correctAnswers: [0] }],
  [
    'a number that is none',
    ['2x', '⚬', options, item('Q'), '╠∏♩2╣'],
    { correctAnswer: 0, instructions: null },
  ],
])('reads a question with %s', (_, fields, expected) => {
  expect(Serializer.deSerialize(question(...fields))).toMatchObject(expected);
});

it.each([
  ['abc', '1♩0♩∁♩abc'],
  [[1, true, null, 'x', [-2.5e-7]], '1♩0♩╠∏♩1═◎♩1═⚬═∁♩x═╠∏♩-2.5e-7╣╣'],
  [new Date(987), '1♩0♩◴♩987'],
])('writes %j and reads it back', (value, text) => {
  expect(Serializer.serialize(value)).toBe(text);
  expect(Serializer.deSerialize(text)).toEqual(value);
});

it('writes objects with their classes, inner ones first, and without transient fields', () => {
  const hi = Object.assign(new QuizQuestionContentItem({ itemText: 'Hi' }), { tr_optionId: 'o1' });
  expect(Serializer.serialize(hi)).toBe('1♩1♩♀♩QuizQuestionContentItem♩❪♀♩Hi♩╠╣❫');
  expect(Serializer.serialize(new MultipleChoiceQuestion({ question: hi }))).toBe(
    '1♩2♩♁♩MultipleChoiceQuestion♩♀♩QuizQuestionContentItem♩❪♁♩0♩♩╠╣♩❪♀♩Hi♩╠╣❫♩╠∏♩0╣❫',
  );
  expect(() => Serializer.serialize(null)).toThrow("Unable to get the 'class name' of object null");
});

it.each([
  ['an empty element ends an array', '1♩0♩╠∏♩1══∏♩3╣', [1]],
  ['a tag in an element of its own', '1♩0♩╠∏═4╣', [4]],
  ['a class that the index lacks', '1♩0♩❪♀♩x❫', null],
  ['a class of another kind', '1♩1♩♀♩Object♩❪♀♩x❫', undefined],
  ['no number of classes', '1♩many♩∁x', null],
  ['another version', '7_0♩∁♩x', 'x'],
])('reads odd texts: %s', (_, text, expected) => expect(Serializer.deSerialize(text)).toEqual(expected));

it.each(['', '1♩0♩', '1♩0♩∏♩2x'])('refuses %j', (text) => {
  expect(() => Serializer.deSerialize(text)).toThrow();
});

it('takes out what the format reserves', () => {
  expect(Serializer.removeRestrictedCharacters('a♩b═c♀d♁ ╠❪∁∏')).toBe('abcd♁ ');
});
