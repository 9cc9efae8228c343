import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { AssessmentFeedbackTabView } from './AssessmentFeedbackTabView';

const server = fakeServer();
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

test('a late reply to a cleared search does not change which learners the web app offers', async () => {
  signInWith({});
  const [mila, wei] = ['Mila', 'Wei'].map((userName, userId) => ({ userId: userId + 1, userName }));
  server.answer('getDetailedFeedback', { userEvaluations: [mila, wei], totalCount: 2 });
  const findLate = server.hold('searchText=wei');
  const header: any = {};
  const navigation = fakeNavigation({
    navigate: vi.fn(),
    setParams: (params: object) => Object.assign(header, params),
  });
  const route = { key: '', name: '', params: { assessment: { assessmentId: 910 } } };
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <NavigationContainer>
        <AssessmentFeedbackTabView navigation={navigation} route={route as any} />
      </NavigationContainer>
    </SafeAreaProvider>,
  );
  await screen.findByText('Mila');
  await act(async () => header.onSubmit('wei'));
  await act(async () => header.clearSearch());
  const evaluate = await screen.findByRole('button', { name: 'Evaluate: Mila' });
  await act(async () => findLate({ userEvaluations: [wei], totalCount: 1 }));
  fireEvent.click(evaluate);
  expect(navigation.navigate.mock.lastCall![1]).toMatchObject({ allUsers: [mila, wei] });
});

test('each of two open screens of an assessment knows its newest learners after a grading', async () => {
  signInWith({});
  const [mila, wei] = ['Mila', 'Wei'].map((userName, userId) => ({ userId: userId + 1, userName }));
  server.answer('getDetailedFeedback', { userEvaluations: [mila], totalCount: 1 });
  const navigation = fakeNavigation({ navigate: vi.fn(), setParams: vi.fn() });
  for (const key of ['below', 'above']) {
    const route = { key, name: '', params: { assessment: { assessmentId: 911 } } };
    render(
      <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
        <NavigationContainer>
          <AssessmentFeedbackTabView navigation={navigation} route={route as any} />
        </NavigationContainer>
      </SafeAreaProvider>,
    );
    await screen.findAllByText('Mila');
  }
  server.answer('getDetailedFeedback', { userEvaluations: [mila, wei], totalCount: 2 });
  act(() => fireRefreshEvents('gradedAssessment'));
  await vi.waitFor(() => expect(screen.getAllByText('Wei')).toHaveLength(2));
  for (const evaluate of screen.getAllByRole('button', { name: 'Evaluate: Mila' })) {
    fireEvent.click(evaluate);
    expect(navigation.navigate.mock.lastCall![1]).toMatchObject({ allUsers: [mila, wei] });
  }
});
