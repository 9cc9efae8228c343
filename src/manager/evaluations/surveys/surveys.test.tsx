import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { CompletedStandaloneSurveyList } from './CompletedStandaloneSurveyList';
import { PendingStandaloneSurveyList } from './PendingStandaloneSurveyList';

const server = fakeServer({ evaluationMicroServiceAPIUrl: 'https://evaluation.test/' });
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

beforeEach(() => signInWith({}));

const draw = (view: ReactElement) =>
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      {view}
    </SafeAreaProvider>,
  );

test('a page with module surveys only does not end the list', async () => {
  const ofModule = { evaluationName: 'Module', evaluationType: 1, completedOn: '2026-01-05' };
  server.answer('offset=0', Array(10).fill(ofModule));
  server.answer('offset=10', [{ ...ofModule, evaluationName: 'The canteen', evaluationType: 3 }]);
  draw(<CompletedStandaloneSurveyList />);
  await screen.findByText('The canteen');
  expect(screen.queryByText('Module')).toBeNull();
});

test('a survey leaves the list once it is answered', async () => {
  const survey = { evaluationType: 3, evaluationRunId: 1, evaluationStatus: 0, evaluationCategory: 0 };
  const canteen = { ...survey, evaluationId: 51, evaluationName: 'The canteen' };
  const tools = { ...survey, evaluationId: 52, evaluationName: 'The tools' };
  server.answer('getMyPendingEvaluations', [canteen, tools]);
  const navigation = fakeNavigation({ navigate: vi.fn() });
  draw(<PendingStandaloneSurveyList navigation={navigation} route={{ name: '' }} />);
  fireEvent.click(await screen.findByTestId('survey-51'));
  server.answer('getMyPendingEvaluations', [tools]);
  act(() => fireRefreshEvents('answeredEvaluation'));
  await waitFor(() => expect(screen.queryByTestId('survey-51')).toBeNull());
  expect(screen.getByTestId('survey-52')).toBeTruthy();
});

test('the pop-up on the home screen does not go back when no survey is left', async () => {
  server.answer('getMyPendingEvaluations', []);
  const navigation = fakeNavigation({ goBack: vi.fn() });
  draw(<PendingStandaloneSurveyList isFromModal navigation={navigation} />);
  await waitFor(() => expect(screen.getByText(/^There are no/)).toBeTruthy());
  expect(navigation.goBack).not.toHaveBeenCalled();
});
