import { render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { registerFeatures } from '../registry';
import { MaxedSingleWidgetView } from './MaxedSingleWidgetView';

vi.mock('../withSecureWindow', () => ({ withSecureWindow: (Screen: unknown) => Screen }));
afterEach(() => registerFeatures([]));

const Widget = ({ navigation: _, route, ...props }: any) => JSON.stringify(props);

const show = (params?: object) =>
  render(<MaxedSingleWidgetView navigation={{}} route={{ key: 'r', name: 'r', params }} />);

it.each([
  [15, { horizontal: false, url: 'u' }],
  [5, { horizontal: false }],
  [6, {}],
])('gives widget %i its own props', async (key, props) => {
  registerFeatures([{ fullScreenWidgets: { [key]: { load: async () => Widget } } }]);
  show({ key, horizontal: true, url: 'u' });
  expect(JSON.parse((await screen.findByText(/^{/)).textContent!)).toEqual(props);
});

it('says so when there is no widget', () => {
  show();
  expect(screen.getByText('Nothing to show')).toBeTruthy();
});
