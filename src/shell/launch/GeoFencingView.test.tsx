import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { GeoErrorCode, GeoFencingHelper } from '../../core/location/GeoFencingHelper';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { configureStore } from '../store/configureStore';
import { GeoFencingView } from './GeoFencingView';

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

async function retry(
  more: { resumeSignIn?: () => Promise<void> },
  verdict: () => Promise<true | undefined>,
  before = () => {},
) {
  const params = { errorCode: GeoErrorCode.NOT_ACCESSIBLE, ...more };
  const navigation = fakeNavigation({ replace: vi.fn(), setParams: vi.fn() });
  vi.spyOn(GeoFencingHelper, 'canAccessNearThisLocation').mockImplementation(verdict);
  render(
    <Provider store={configureStore()}>
      <GeoFencingView navigation={navigation} route={{ key: '', name: '', params }} />
    </Provider>,
  );
  before();
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  return navigation;
}

test('a sign-in that was refused for the place goes on when the place is right', async () => {
  const resumeSignIn = vi.fn();
  const navigation = await retry({ resumeSignIn }, async () => true);
  expect(resumeSignIn).toHaveBeenCalledWith(navigation);
  expect(navigation.replace).not.toHaveBeenCalled();
});

test.each([
  ['home', { userId: 1 }, 'DrawerHomeView'],
  ['to sign-in', null, 'LoginView'],
])('when the organisation has lifted its limits, retry leads %s', async (_, user, route) => {
  if (user) signInWith({}, user);
  else AppHelper.setAppUser(null);
  const { replace } = await retry({}, async () => undefined);
  expect(replace).toHaveBeenCalledWith(route, {});
});

test('somebody who left with the back button and came back can go on', async () => {
  AppHelper.setAppUser(null);
  const pressBack = () => act(() => void fireEvent.keyDown(document.body, { key: 'Escape' }));
  const { replace } = await retry({}, async () => true, pressBack);
  expect(replace).toHaveBeenCalledTimes(1);
});

test('another refusal shows its own reason, and people can retry', async () => {
  const { setParams } = await retry({}, () => Promise.reject({ errorCode: GeoErrorCode.MOCKED }));
  expect(setParams).toHaveBeenCalledWith({ errorCode: GeoErrorCode.MOCKED });
  expect(screen.getByRole('button', { name: 'Try again' }).getAttribute('aria-disabled')).not.toBe('true');
});
