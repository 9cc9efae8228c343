import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import type { WebAppHostProps } from '../../../webapps/WebAppHost';
import { AssessmentFeedbackWebView } from './AssessmentFeedbackWebView';
import { scoreOf } from './rubricScores';

const shown = vi.hoisted(() => ({ host: null as WebAppHostProps | null, post: vi.fn() }));
vi.mock('../../../webapps/WebAppHost', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebAppHost: (props: WebAppHostProps) => {
      shown.host = props;
      useImperativeHandle(props.ref, () => ({ post: shown.post }) as any);
      return props.children;
    },
  };
});

const server = fakeServer();
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

beforeEach(() => signInWith({}, { userId: 7 }));

function open() {
  const params = { assessmentId: 910, userDetails: { userName: 'Mila', userId: 1, profilePic: '' } };
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <AssessmentFeedbackWebView navigation={fakeNavigation()} route={{ key: '', name: '', params } as any} />
    </SafeAreaProvider>,
  );
}
const askFor = (message: object) =>
  act(() => shown.host!.handlers!.open_rubrics_grading({ type: '', message }));

test('the web app gets the typed scores; after a failure, the criteria can be loaded again', async () => {
  server.refuse('getAssignmentQuestionRubrics');
  open();
  expect(server.sent).toHaveLength(0);
  askFor({ questionId: 5, userDetails: {} });
  const retry = await screen.findByRole('button', { name: 'Try again' });
  server.answer('getAssignmentQuestionRubrics', [
    { rubricId: 1, rubricDefinition: 'First', targetScore: 10, weightage: 50 },
    { rubricId: 2, rubricDefinition: 'Second', targetScore: 10, weightage: 50 },
  ]);
  fireEvent.click(retry);
  fireEvent.change(await screen.findByTestId('rubric-score-0'), { target: { value: '7' } });
  fireEvent.click(screen.getByTestId('rubric-proceed'));
  const [{ type, message }] = shown.post.mock.lastCall!;
  expect(type).toBe('update_rubrics_grade');
  expect(message).toMatchObject({ assessmentId: 910, questionDetails: {} });
  expect(message.rubricsGrade.map(({ score }: any) => score)).toEqual([7, null]);
});

test('grades from the web app are still there when it asks for the same answer again', () => {
  open();
  const element = { rubricId: 1, rubricDefinition: 'First', targetScore: 10, weightage: 50, score: 4 };
  askFor({ questionId: 5, userDetails: {}, rubricsGrade: [element] });
  askFor({ questionId: 5 });
  expect(screen.getByTestId('rubric-score-0')).toHaveProperty('value', '4');
  expect(server.sent).toHaveLength(0);
});

test.each([
  ['', ''],
  ['0', '0'],
  ['10', 10],
  ['7.5', 7],
  ['11', undefined],
  ['-', undefined],
  ['-3', undefined],
])('"%s" typed for a target score of 10 gives %s', (text, score) => {
  expect(scoreOf(text, 10)).toBe(score);
});
