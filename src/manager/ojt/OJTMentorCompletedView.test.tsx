import { fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { OJTMentorCompletedView } from './OJTMentorCompletedView';

const server = fakeServer({ ojtMicroServiceApiUrl: 'https://ojt.test/' });

test('a refused result can be loaded again, and counts as no failed training', async () => {
  signInWith({});
  const ojt = {
    evaluationId: 6,
    evaluateeId: 7,
    name: 'Rescue',
    userName: 'Mila',
    passSetting: { isGrading: true },
  };
  server.answer('evaluations/6/audiences/7', { status: false });
  const { navigation } = fakeStack('list', 'page');
  const insets = { top: 0, bottom: 0, left: 0, right: 0 };
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <OJTMentorCompletedView
        navigation={navigation}
        route={{ key: 'a', name: '', params: { ojt } } as any}
      />
    </SafeAreaProvider>,
  );
  const retry = await screen.findByText('Try again');
  expect(screen.queryByTestId('ojt-result')).toBeNull();
  server.answer('evaluations/6/audiences/7', { passPercentage: 80, passResult: true });
  fireEvent.click(retry);
  expect((await screen.findByTestId('ojt-result')).textContent).toContain('80%');
});
