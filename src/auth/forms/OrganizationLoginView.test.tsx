import { render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { configureStore } from '../../shell/store/configureStore';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { OrganizationLoginView } from './OrganizationLoginView';

const edges = { x: 0, y: 0, top: 0, bottom: 0, left: 0, right: 0 };

it.each<[string, unknown, string[]]>([
  ['no', null, []],
  ['gaps among the', [null, { buttonText: 'Aurora', url: 'https://a.test' }, { url: null }], ['Aurora']],
])('opens with %s sign-on providers', (_, providerUrl, names) => {
  const data: any = { logoOverride: { providerUrl, clientIdentifier: null, toplogo: null } };
  render(
    <SafeAreaProvider initialMetrics={{ frame: { ...edges, width: 400, height: 800 }, insets: edges }}>
      <Provider store={configureStore()}>
        <OrganizationLoginView navigation={fakeNavigation()} route={{} as any} data={data} />
      </Provider>
    </SafeAreaProvider>,
  );
  expect(screen.getByTestId('password')).toBeTruthy();
  expect(screen.queryAllByTestId('sso-provider').map((button) => button.textContent)).toEqual(names);
});
