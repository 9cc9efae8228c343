import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { MultipleChoiceQuestion } from '../../../models/quiz/MultipleChoiceQuestion';
import { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import { QuizActivityItem, type QuizActivityItemProps } from './QuizActivityItem';
import { QuizAnswerStatusMessageView } from './QuizAnswerStatusMessageView';
import { lookOf } from './QuizOptionItem';

const announce = vi.hoisted(() => vi.fn());
vi.mock('../../../platform/announce', () => ({ announce }));

const questionObject = new MultipleChoiceQuestion({
  z_correctAnswers: [2, 4],
  options: ['A', 'B', 'C', 'D'].map((itemText) => ({ itemText })) as never,
});

it.each([
  [{ isRevealing: false }, ['selected', 'selected', 'plain', 'plain']],
  [{ isRevealing: true }, ['wrong', 'correct', 'plain', 'correct']],
  [{ isRevealing: true, isRevealCorrectnessOfOption: true }, ['wrong', 'correct', 'plain', 'plain']],
])('options after choosing the first two, %j', (state, looks) => {
  const participantMultiAnswers = { answers: [1, 2] };
  const look = (optionNo: number) =>
    lookOf({ questionObject, participantMultiAnswers, optionNo, isAnswer: optionNo < 2, ...state });
  expect([0, 1, 2, 3].map(look)).toEqual(looks);
});

const calls = {
  selectionChange: vi.fn(),
  onSubmitQuiz: vi.fn(),
  onNavigateToNextQuestion: vi.fn(),
  onShowReport: vi.fn(),
  showAnswerAllQuestionsMessage: vi.fn(),
};
const card = (more: Partial<QuizActivityItemProps>) =>
  render(
    <QuizActivityItem
      questionIdentifier={0}
      totalNoOfQuestions={2}
      questionText="Which?"
      questionObject={questionObject}
      participantMultiAnswers={{ answers: [4, 2, 1] }}
      {...calls}
      {...more}
    />,
  );

const last = { questionIdentifier: 1 };
const byQuestion = { shouldRevealExplanationByQuestion: true };
it.each<[string, Partial<QuizActivityItemProps>, keyof typeof calls | null]>([
  ['Next', {}, 'onNavigateToNextQuestion'],
  ['Submit', last, 'onSubmitQuiz'],
  ['Submit answer', byQuestion, null],
  ['Submit answer', { ...byQuestion, isAnswerSelected: true }, 'onSubmitQuiz'],
  ['Next', { ...byQuestion, isRevealing: true }, 'onNavigateToNextQuestion'],
  ['Show result', { ...last, isRevealing: true, canViewReport: true }, 'onShowReport'],
  ['Submit', { ...last, isRevealing: true }, 'showAnswerAllQuestionsMessage'],
  ['Submit and continue', { allowOnlyForwardNavigation: true }, null],
  ['Next', { allowOnlyForwardNavigation: true, isQuizCompleted: true }, 'onNavigateToNextQuestion'],
])('the card’s button says “%s” with %j', (title, state, called) => {
  card(state);
  const button = screen.getByTestId('quiz-go-on');
  expect(button.textContent).toBe(title);
  vi.clearAllMocks();
  fireEvent.click(button);
  const made = Object.entries(calls).filter(([, { mock }]) => mock.calls.length > 0);
  expect(made.map(([name]) => name)).toEqual(called ? [called] : []);
});

it('says what was chosen, and why something else is right', async () => {
  card({
    isRevealing: true,
    shouldRevelExplanation: true,
    questionExplanationText: '{"blocks":[{"text":"Ice"}]}',
  });
  expect(screen.getByText('That’s not right. You chose A,B and D.')).toBeTruthy();
  fireEvent.click(screen.getByTestId('quiz-option-3'));
  expect(calls.selectionChange).not.toHaveBeenCalled();
  fireEvent.click(screen.getByTestId('quiz-explanation'));
  await screen.findByText('Ice');
});

it.each([
  ['{"blocks":[{"text":"Write &copy; or <b>"}]}', 'Write &copy; or <b>'],
  ['"It&rsquo;s ice"', 'It’s ice'],
  ['<p>Ice &amp; wind</p>', 'Ice & wind'],
])('explains what is stored as %s', async (questionExplanationText, words) => {
  card({ isRevealing: true, shouldRevelExplanation: true, questionExplanationText });
  fireEvent.click(screen.getByTestId('quiz-explanation'));
  await screen.findByText(words);
});

it.each(['', '{}', 'null', '<p><br></p>'])('has no explanation in %j', (questionExplanationText) => {
  card({ isRevealing: true, shouldRevelExplanation: true, questionExplanationText });
  expect(screen.queryByTestId('quiz-explanation')).toBeNull();
});

it('names the answer that counts now, not the one saved before', () => {
  const question = new QuizQuestionAnswer({ questionObject, participantAnswerData: { answers: [3] } });
  const verdict = () => (
    <QuizAnswerStatusMessageView
      isRevealing
      isRight={false}
      participantMultiAnswers={question.getParticipantAnswerData()}
    />
  );
  const { rerender } = render(verdict());
  question.setParticipantAnswers([1]);
  rerender(verdict());
  expect(screen.getByText('That’s not right. You chose A.')).toBeTruthy();
});

it('announces the verdict once, and not again on a later visit to the question', () => {
  const verdict = (isRevealing: boolean) => (
    <QuizAnswerStatusMessageView
      isRevealing={isRevealing}
      isRight={false}
      participantMultiAnswers={{ answers: [1] }}
    />
  );
  announce.mockClear();
  const { rerender, unmount } = render(verdict(false));
  rerender(verdict(true));
  unmount();
  render(verdict(true));
  expect(announce.mock.calls).toEqual([['That’s not right. You chose A.']]);
});

it('loads a failed picture again without choosing its option', () => {
  const itemText = '<p><img src="https://x.org/a.png" alt="A crack"></p>';
  card({ questionObject: new MultipleChoiceQuestion({ options: [{ itemText }] as never }) });
  vi.clearAllMocks();
  const option = screen.getByTestId('quiz-option-1');
  fireEvent.error(option.querySelector('img')!);
  expect(option.textContent).toContain('A crack');
  fireEvent.click(screen.getByText('Try again'));
  expect(option.querySelector('img')).toBeTruthy();
  expect(calls.selectionChange).not.toHaveBeenCalled();
});
