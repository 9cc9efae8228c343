import { NavigationContext } from '@react-navigation/native';
import { act, render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { PeopleEvaluationWidget } from './PeopleEvaluationWidget';

const server = fakeServer({
  evaluationMicroServiceAPIUrl: 'https://evaluation.test/',
  modularMonolithApiUrl: 'https://modular.test/',
});

test('the inbox reloads when the user comes back from another screen, or to the app after long', async () => {
  signInWith({});
  server.answer('getMyPendingEvaluations', [{ evaluationType: 3 }]);
  server.answer('checkexistence', true);
  const listeners: (() => void)[] = [];
  let isFocused = true;
  const navigation: any = {
    isFocused: () => isFocused,
    addListener: (_: string, notify: () => void) => {
      listeners.push(notify);
      return () => {};
    },
  };
  const turn = (focus: boolean) =>
    act(async () => {
      isFocused = focus;
      for (const notify of listeners) notify();
    });
  render(
    <NavigationContext.Provider value={navigation}>
      <PeopleEvaluationWidget navigation={navigation} />
    </NavigationContext.Provider>,
  );
  await screen.findByTestId('inbox-assignmentFeedbacks');

  await turn(false);
  server.answer('checkexistence', false);
  await turn(true);
  await waitFor(() => expect(screen.queryByTestId('inbox-assignmentFeedbacks')).toBeNull());
  expect(screen.getByTestId('inbox-pendingSurveys')).toBeTruthy();

  server.answer('checkexistence', true);
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await screen.findByTestId('inbox-assignmentFeedbacks');
});
