import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { refreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ExploreModulesDataHelper } from '../../modules/lists/ExploreModulesDataHelper';
import type { WebAppHostProps } from '../../webapps/WebAppHost';
import { PeopleEvaluationWebView } from './PeopleEvaluationWebView';

const shown = vi.hoisted(() => ({ host: null as WebAppHostProps | null }));
vi.mock('../../webapps/WebAppHost', () => ({
  WebAppHost: (props: WebAppHostProps) => {
    shown.host = props;
    return null;
  },
}));

const server = fakeServer({ evaluationMicroServiceAPIUrl: 'https://evaluation.test/' });
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

beforeEach(() => {
  shown.host = null;
  signInWith({}, { userId: 7, firstName: 'Mila', lastName: 'Andersen' });
});

function open(params: object) {
  const stack = fakeStack('home', 'page');
  const route = { key: 'page', name: '', params: { postMessageType: 'survey-learner-response', ...params } };
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <PeopleEvaluationWebView navigation={stack.navigation} route={route as any} />
    </SafeAreaProvider>,
  );
  return stack;
}

const ask = () => shown.host!.replies['evaluation-data-request']();
const notification = {
  isFromNotification: true,
  entityId: 30,
  eventData: JSON.stringify({
    evaluationId: '5',
    evaluationUrl: 'https://x.test/run/3',
    evaluationCategory: 1,
  }),
};

test('the web app gets different data for a survey and for an evaluation', async () => {
  open({ evaluationId: 5, evaluationRunId: 30, evaluationType: 3 });
  expect(await ask()).toMatchObject({
    type: 'survey-learner-response',
    surveyLearnerData: {
      evaluationId: 5,
      evaluationRunId: 30,
      evaluationType: 3,
      isContentSurvey: false,
      userName: 'Mila Andersen',
    },
  });

  open({ postMessageType: 'evaluation-data-response', evaluationRunId: 30, evaluationCategory: 2 });
  const { evaluationData } = (await ask()) as any;
  expect(evaluationData).toMatchObject({ categoryId: 2, isFrontlineUsecase: false, evaluationRunId: 0 });
  expect(Object.keys(evaluationData)).not.toContain('evaluationId');
  expect(Object.keys(evaluationData)).not.toContain('isContentSurvey');
});

test('a notification opens its evaluation while that is still pending', async () => {
  server.answer('getEvaluationRuns?evaluationId=5', [{}]);
  server.answer('getMyPendingEvaluations', [{ evaluationId: 5, evaluationRunId: '30' }]);
  open({ ...notification, postMessageType: 'evaluation-data-response' });
  await waitFor(() => expect(shown.host).not.toBeNull());
  expect(await ask()).toMatchObject({
    evaluationData: { evaluationId: 5, evaluationRunId: 30, categoryId: 3 },
  });
});

test.each([
  ['the evaluation has no runs', [], []],
  ['the run does not wait any more', [{}], [{ evaluationId: 5, evaluationRunId: 31 }]],
])('a notification says that its survey was already answered when %s', async (_, runs, pending) => {
  server.answer('getEvaluationRuns', runs);
  server.answer('getMyPendingEvaluations', pending);
  const stack = open(notification);
  const text = CurrentLanguage.Language.peopleEvaluation.surveyAlreadySubmittedMessage;
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledWith(expect.objectContaining({ text })));
  expect(stack.open()).toEqual(['home']);
});

test('a failed request does not count as an answered evaluation, and can be tried again', async () => {
  server.refuse('getEvaluationRuns');
  const stack = open({ ...notification, entityId: 0 });
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(stack.open()).toHaveLength(2);
  server.answer('getEvaluationRuns', [{}]);
  fireEvent.click(retry);
  await waitFor(() => expect(shown.host).not.toBeNull());
});

test('an answered survey is no longer listed, though the server still has it as open', async () => {
  const pending = [
    { evaluationId: 5, evaluationRunId: 30 },
    { evaluationId: 5, evaluationRunId: 31 },
  ];
  server.answer('getMyPendingEvaluations', pending);
  open({ evaluationId: 5, evaluationRunId: 30 });
  shown.host!.handlers!['standalone-survey-completed']({ type: '' });
  const { response } = await ExploreModulesDataHelper.retrieveMyPendingEvaluations();
  expect(response).toEqual([pending[1]]);
});

test('closing leaves one screen only, even if `onClose` goes back, too', () => {
  const fired = vi.spyOn(AppEvents, 'fire');
  const stack = open({ onClose: () => stack.navigation.goBack() });
  shown.host!.handlers!['close-iframe']({ type: 'close-iframe' });
  expect(stack.open()).toEqual(['home']);
  expect(fired.mock.calls.flat()).toEqual(refreshEvents.answeredEvaluation);
  // People may tap twice while the page slides away.
  shown.host!.handlers!['close-iframe']({ type: 'close-iframe' });
  expect(stack.open()).toEqual(['home']);
});

test('an answered survey is no longer asked for in the lists that name it with its class', () => {
  open({ evaluationId: 5, evaluationRunId: 30 });
  const fired = vi.spyOn(AppEvents, 'fire');
  shown.host!.handlers!['standalone-survey-completed']({ type: 'standalone-survey-completed' });
  expect(fired.mock.calls.flat()).toEqual(
    expect.arrayContaining(['refreshTodo', 'peopleEvaluation:refresh']),
  );
});
