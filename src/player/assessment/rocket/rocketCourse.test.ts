import { beforeEach, expect, it, vi } from 'vitest';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { applyVerdict } from '../flow/applyVerdict';
import type { AssessmentQuestion } from '../records';
import { assessmentActions, createAssessmentStore } from '../state/assessmentState';
import { followStore, type RocketCourse } from './rocketCourse';

beforeEach(() => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
});

const question = (id: number, proficiency: number): AssessmentQuestion => ({
  id,
  proficiency,
  questionText: { text: '' },
  answerTexts: [],
});

/** "r" is a right answer, "w" a wrong one; "R" also raises the level, and after "." no question follows. */
function play(answers: string, level = 0, proficiencyScaleLevels: any = null) {
  const store = createAssessmentStore();
  const { setSkillData, setCurrentQuestion, setCurrentProficiency, setIsCorrect } = assessmentActions;
  store.dispatch(setSkillData({ proficiencyScaleLevels }));
  store.dispatch(setCurrentQuestion(question(0, level + 1)));
  store.dispatch(setCurrentProficiency(level));
  const seen: RocketCourse[] = [];
  followStore(store, (course) => seen.push(course));
  const courses = [...answers.matchAll(/(\w)(\.?)/g)].map(([, answer, end], index) => {
    const before = store.getState();
    const proficiency = (before.currentQuestion.proficiency ?? 0) + (answer === 'R' ? 1 : 0);
    const nextQuestion = end ? null : question(index + 1, proficiency);
    applyVerdict(store, before, { wasPreviousAnswerCorrect: answer !== 'w', nextQuestion }, () => undefined);
    if (nextQuestion) store.dispatch(setCurrentQuestion(nextQuestion));
    store.dispatch(setIsCorrect(false));
    return seen.at(-1)!;
  });
  return { courses, last: courses.at(-1)!, state: store.getState() };
}

it('chooses the message for an answer by the streak before it', () => {
  const { correctAnswerMessages: right, wrongAnswerMessages: wrong } =
    CurrentLanguage.Language.mySkills.rocketAnalogy;
  expect(play('rrRrrwrw').courses.map(({ message }) => message)).toEqual([
    `${right.firstRight.one} 🎉`,
    `${right.firstRight.one} 🎉`,
    `${right.secondRight.one} 👏`,
    `${right.thirdRight.one} 🔥🔥🔥`,
    `${right.beyond.one} 🚀`,
    `${wrong.firstWrong.one} 💡`,
    `${right.firstRight.one} 🎉`,
    `${wrong.secondWrong.one} 🎯`,
  ]);
});

it('fills the path one step behind the rocket, until another one is launched', () => {
  const { courses } = play('rrRrw', 1);
  expect(courses.map(({ height, filledThirds }) => [Math.round(height * 3), filledThirds])).toEqual([
    [4, 3],
    [5, 4],
    [6, 5],
    [7, 6],
    [7, 7],
  ]);
  expect(courses.map(({ litCircles }) => litCircles)).toEqual([2, 2, 2, 3, 3]);
});

const threeLevels = [1, 2, 3].map((levelId) => ({ levelId, levelName: '' }));

it.each([
  ['out of lifelines', 'wrww', 2, null, 'out'],
  ['at the top', 'rrr.', 4, null, 'top'],
  ['at the top of a shorter scale', 'rrr', 2, threeLevels, 'top'],
  ['with an empty scale, which is none', 'rrr', 2, [], null],
  ['when the engine asks no more', 'rr.', 2, null, 'out'],
  ['when the engine asks no more after the first answer', 'w.', 2, null, 'out'],
])('ends %s', (_, answers, level, scale, ending) => {
  expect(play(answers, level, scale).last.ending).toBe(ending);
});
