import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { LogHelper } from '../core/telemetry/LogHelper';
import { loadable } from './loadable';

const pageWith = (script: string) => `<script type="module" crossorigin src="/app/${script}.js"></script>`;
const server = vi.fn<() => Promise<Response>>();

beforeEach(() => {
  vi.stubGlobal('fetch', server);
  server.mockReset().mockRejectedValue(new TypeError('No connection'));
  vi.spyOn(LogHelper, 'logError').mockReset().mockResolvedValue();
});

it('logs once that code can’t be loaded, and loads it at the next try', async () => {
  const load = vi.fn(async () => () => <Text>the calendar</Text>);
  load.mockRejectedValueOnce(new Error('No such file'));
  const Screen = loadable(load);
  render(<Screen />);
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await screen.findByText('the calendar');
  expect(vi.mocked(LogHelper.logError).mock.calls).toMatchObject([[{ componentName: 'App code' }]]);
});

it.each([
  ['Update now', 'has a newer version', pageWith('index-2'), 200],
  ['Try again', 'has the same version', pageWith('index-1'), 200],
  ['Try again', 'shows another page', '<p>Back soon</p>', 200],
  ['Try again', 'fails with another page', pageWith('status'), 503],
])('offers “%s” when the server %s', async (button, _, page, status) => {
  document.head.innerHTML = pageWith('index-1').replace('module', 'text/plain');
  // Set only now: otherwise, the script would load.
  document.querySelector('script')!.type = 'module';
  server.mockImplementation(async () => new Response(page, { status }));
  const Screen = loadable(() => Promise.reject(new Error('No such file')));
  render(<Screen />);
  await screen.findByRole('button', { name: button });
});
