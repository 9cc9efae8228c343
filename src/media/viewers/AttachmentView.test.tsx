import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AttachmentView } from './AttachmentView';

it.each([
  ['Back', true],
  ['an iPhone’s swipe, which only closes the screen', false],
])('notifies once that the user has left by %s', async (_, isPressed) => {
  const onGoBack = vi.fn();
  const navigation = { goBack: vi.fn(), setParams: vi.fn() };
  const params = { attachmentDetails: { attachments: [{ fileName: 'a.bin' }] }, onGoBack };
  const { unmount } = render(<AttachmentView navigation={navigation} route={{ params }} />);
  if (isPressed) act(() => navigation.setParams.mock.calls[0][0].handleBack());
  expect(onGoBack).toHaveBeenCalledTimes(Number(isPressed));
  unmount();
  expect(onGoBack).toHaveBeenCalledTimes(1);
});
