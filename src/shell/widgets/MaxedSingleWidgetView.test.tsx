import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { registerFeatures } from '../registry';
import { MaxedSingleWidgetView } from './MaxedSingleWidgetView';

vi.mock('../withSecureWindow', () => ({ withSecureWindow: (Screen: unknown) => Screen }));
afterEach(() => registerFeatures([]));

const Widget = ({ navigation: _, route, ...props }: any) => <Text>{JSON.stringify(props)}</Text>;

const none = { x: 0, y: 0, width: 0, height: 0, top: 0, right: 0, bottom: 0, left: 0 };
const show = (params?: object) =>
  render(
    <SafeAreaProvider initialMetrics={{ frame: none, insets: none }}>
      <MaxedSingleWidgetView navigation={fakeNavigation()} route={{ key: 'r', name: 'r', params }} />
    </SafeAreaProvider>,
  );

const vertical = { props: { horizontal: false } };

it.each([
  [
    { ...vertical, takesParams: true },
    { horizontal: false, url: 'u' },
  ],
  [vertical, { horizontal: false }],
  [{}, {}],
])('passes the props of its row to a widget: %o', async (row, props) => {
  registerFeatures([{ fullScreenWidgets: { 5: { load: async () => Widget, ...row } } }]);
  show({ key: 5, horizontal: true, url: 'u' });
  expect(JSON.parse((await screen.findByText(/^{/)).textContent!)).toEqual(props);
});

it('says that there is nothing to show when no such widget exists', () => {
  show();
  expect(screen.getByText('Nothing to show')).toBeTruthy();
});
