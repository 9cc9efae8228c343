import { act, renderHook } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { useRetryOnReturn } from './useRetryOnReturn';

let isAway = false;
vi.mock('../../platform/absence', () => ({ wasAwaySince: () => isAway }));

it('on phones, retries what fails in people’s absence, even if it was still loading when they left', () => {
  deviceInfo.isBrowser = false;
  onTestFinished(() => {
    deviceInfo.isBrowser = true;
  });
  vi.spyOn(appState, 'current').mockReturnValue('background');
  const onReturn = vi.spyOn(appState, 'onReturn').mockReturnValue(() => undefined);
  const retry = vi.fn();
  const { rerender } = renderHook(useRetryOnReturn, { initialProps: undefined as (() => void) | undefined });
  isAway = true;
  rerender(retry);
  act(() => onReturn.mock.calls[0]?.[0]());
  expect(retry).toHaveBeenCalledOnce();
});
