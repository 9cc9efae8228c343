import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { AppEvents } from '../core/events/AppEvents';
import { StorageHelper } from '../core/storage/StorageHelper';
import { LogHelper } from '../core/telemetry/LogHelper';
import { AppErrorView } from './ErrorView';

const log = vi.fn();
const lost = () => screen.queryByRole('button');

let isBroken = false;
function Content() {
  if (isBroken) throw new Error('broken');
  return <p>content</p>;
}

beforeEach(() => {
  log.mockReset();
  vi.spyOn(LogHelper, 'logError').mockImplementation(async (entry) => log(entry.params));
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
});

it('a tap draws the content again, and onFailedAgain is called when that had failed before', () => {
  isBroken = true;
  const onFailedAgain = vi.fn();
  render(
    <AppErrorView onFailedAgain={onFailedAgain}>
      <Content />
    </AppErrorView>,
  );
  expect(log.mock.calls).toEqual([[{ korvalErrorType: 'Default' }]]);
  fireEvent.click(lost()!);
  expect(onFailedAgain).not.toHaveBeenCalled();
  isBroken = false;
  fireEvent.click(lost()!);
  expect(screen.getByText('content')).toBeTruthy();
  expect(onFailedAgain).toHaveBeenCalledOnce();
});

it('shows the error screen for reported errors while mounted, and forgets the notification that led there', async () => {
  const key = StorageHelper.keys.keyLastNotification;
  await StorageHelper.setItem(key, { id: 1 });
  const { unmount } = render(<AppErrorView />);
  expect(lost()).toBeNull();
  AppEvents.fire('crashlytics:report', { error: new Error('press'), type: 'OnPress', params: { id: 5 } });
  await waitFor(() => expect(lost()).not.toBeNull());
  expect(log).toHaveBeenCalledWith({ id: 5, korvalErrorType: 'OnPress' });
  await waitFor(async () => expect(await StorageHelper.getItemOrNull(key)).toBeNull());
  unmount();
  AppEvents.fire('crashlytics:report', { error: new Error('late') });
  expect(log).toHaveBeenCalledOnce();
});
