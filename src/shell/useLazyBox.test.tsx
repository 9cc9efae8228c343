import { act, fireEvent, render, screen } from '@testing-library/react';
import { type Ref, useImperativeHandle } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { provideNotices } from '../core/notices';
import { LogHelper } from '../core/telemetry/LogHelper';
import { canBringCode, restart } from '../platform/restart';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { frontScreen } from '../ui/frontScreen';
import { loadable } from './loadable';
import { useLazyBox } from './useLazyBox';

vi.mock('../platform/restart', () => ({
  restart: vi.fn(),
  canBringCode: vi.fn(async () => false),
  hasNewVersion: async () => false,
}));

const open = vi.fn();
function Scanner({ ref }: { ref?: Ref<ModalBoxHandle> }) {
  useImperativeHandle(ref, () => ({ open, close: () => undefined }));
  return null;
}
const load = vi.fn(async () => Scanner);
const LazyScanner = loadable(load, { isQuiet: true });

function Header() {
  const box = useLazyBox(load);
  return (
    <>
      <button type="button" onClick={box.open}>
        Scan
      </button>
      {box.isNeeded && <LazyScanner ref={box.ref} />}
    </>
  );
}

const showSnackbar = vi.fn();
const press = () => act(async () => void fireEvent.click(screen.getByText('Scan')));
const pressNotice = () => act(async () => showSnackbar.mock.lastCall?.[0].action.onPress());

beforeEach(() => {
  vi.clearAllMocks();
  frontScreen.set('home');
  vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  provideNotices({ showAlert: vi.fn(), showSnackbar });
  load.mockReset().mockResolvedValue(Scanner).mockRejectedValueOnce(new Error('No connection'));
  render(<Header />);
});

it.each([
  ['the notice’s button', pressNotice],
  ['the next press', press],
])('a box whose code could not be loaded says so, and opens by %s', async (_, tryAgain) => {
  await press();
  expect(showSnackbar.mock.calls).toMatchObject([[{ action: { text: 'Try again' } }]]);
  await tryAgain();
  expect(open).toHaveBeenCalledOnce();
  expect(showSnackbar).toHaveBeenCalledOnce();
  await press();
  expect(open).toHaveBeenCalledTimes(2);
});

it.each([
  ['has failed to load', () => Promise.reject(new Error('No connection'))],
  ['arrives late', () => new Promise<typeof Scanner>((resolve) => setTimeout(resolve, 20, Scanner))],
])('a box whose code %s doesn’t open over another screen, but still by the next press', async (_, reply) => {
  load.mockReset().mockResolvedValue(Scanner).mockImplementationOnce(reply);
  await press();
  act(() => frontScreen.set('calendar'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 40)));
  if (showSnackbar.mock.lastCall) await pressNotice();
  expect(open).not.toHaveBeenCalled();
  await press();
  expect(open).toHaveBeenCalledOnce();
});

it('restarts the app when a second try has failed although the server answers', async () => {
  load.mockRejectedValue(new Error('The browser does not ask again'));
  vi.mocked(canBringCode).mockResolvedValue(true);
  await press();
  await pressNotice();
  expect(restart).not.toHaveBeenCalled();
  await pressNotice();
  expect(restart).toHaveBeenCalledOnce();
});
