import type { Question } from '../data/activities.ts';

const FIELD = '♩';
const ITEM = '♀';
const QUESTION = '♁';

const object = (code: string, ...fields: unknown[]) => `❪${[code, ...fields].join(FIELD)}❫`;
const list = (items: string[]) => `╠${items.join('═')}╣`;
const item = (text: string) => object(ITEM, text, list([]));

/** A quiz question in the compact text form in which the platform keeps and sends it. */
export function questionText([text, options, right]: Question): string {
  const classes = [
    QUESTION,
    'Brannoch.model.quiz.MultipleChoiceQuestion',
    ITEM,
    'Brannoch.model.quiz.QuizQuestionContentItem',
  ];
  const numbers = right.map((number) => `∏${FIELD}${number}`);
  const question = object(QUESTION, right[0], '', list(options.map(item)), item(text), list(numbers));
  return ['1', '2', ...classes, question].join(FIELD);
}
