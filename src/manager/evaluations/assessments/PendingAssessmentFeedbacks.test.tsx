import { fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { fakeStack } from '../../../../test/fakeStack';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { RouteNames } from '../../../shell/RouteNames';
import { PendingAssessmentFeedbacks } from './PendingAssessmentFeedbacks';

const server = fakeServer();
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

const show = (navigation: ReturnType<typeof fakeStack>['navigation']) =>
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <PendingAssessmentFeedbacks navigation={navigation} route={{ key: '', name: '' } as any} />
    </SafeAreaProvider>,
  );

test('what others have graded leaves the list when the app comes back after a long absence', async () => {
  signInWith({});
  const answer = (assessmentName: string) =>
    server.answer('', { assessmentFeedback: [{ assessmentId: 5, assessmentName }], totalCount: 1 });
  answer('Knots');
  show(fakeStack(RouteNames.PENDING_ASSESSMENT_FEEDBACKS).navigation);
  await screen.findByText('Knots');
  answer('Ropes');
  AppEvents.fire('refreshOutdated');
  await screen.findByText('Ropes');
});

test('a list that a notification has opened over a half-graded answer does not close that answer', async () => {
  signInWith({});
  server.answer('', { assessmentFeedback: [{ assessmentId: 5, assessmentName: 'Knots' }], totalCount: 1 });
  const { PENDING_ASSESSMENT_FEEDBACKS, ASSESSMENT_EVALUATION_TABVIEW, ASSESSMENT_FEEDBACK_WEBVIEW } =
    RouteNames;
  const before = [ASSESSMENT_EVALUATION_TABVIEW, ASSESSMENT_FEEDBACK_WEBVIEW, PENDING_ASSESSMENT_FEEDBACKS];
  const { navigation, open } = fakeStack(...before);
  show(navigation);
  fireEvent.click(await screen.findByRole('button', { name: /^Evaluate/ }));
  expect(open()).toEqual([...before, ASSESSMENT_EVALUATION_TABVIEW]);
});
