import { expect, it } from 'vitest';
import { VideoActivity } from './VideoActivity';
import { VideoInteractiveQuestion } from './VideoInteractiveQuestion';

const question = {
  question: { itemText: 'Safe?' },
  options: [{ itemText: 'Yes' }, { itemText: 'No' }],
  correctAnswer: 2,
};
const saved = (questionObject: string, timeToProjectQuestion = 500) => ({
  questionId: 4,
  questionObject: JSON.stringify({ questionObject, timeToProjectQuestion }),
});

it('reads its questions, and leaves out those that can’t be answered', () => {
  const activity = new VideoActivity({
    analyticsId: 1,
    interactiveQuestions: [saved('{broken'), saved(JSON.stringify(question)), saved('')],
  });
  expect(activity.getInteractiveQuestionLocations()).toEqual([0.5]);
  const [read] = activity.interactiveQuestions;
  expect([1, 2].map((option) => read.questionObject.isCorrectAnswer(option))).toEqual([false, true]);
  const again = { questionId: 4, questionObject: read.serializeForDataSave() };
  expect(VideoInteractiveQuestion.deserializeFromSavedData(again)).toEqual(read);
});

it.each([
  [1, '{"allowedViewCount":2}', 2, true],
  [1, '{"allowedViewCount":2}', 1, false],
  [0, '{"allowedViewCount":2}', 5, false],
  [1, '', 5, false],
  [1, '{broken', 5, false],
])(
  'with the switch at %i and the limit %j, %i views exceed it: %s',
  (allowedViewCount, limit, views, isExceeded) => {
    const activity = new VideoActivity({ analyticsId: 1, allowedViewCount, activityMetaInformation: limit });
    expect(activity.hasExceededViewingLimit(views)).toBe(isExceeded);
  },
);
