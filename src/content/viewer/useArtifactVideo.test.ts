import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { useArtifactVideo } from './useArtifactVideo';

it('goes on after hints, though the player is slow to say that it has paused, until the learner pauses it', () => {
  signInWith({});
  const video = {
    artifact: new ArtifactModule({ type: 'video' }),
    tracker: undefined,
    player: { current: null },
  };
  const { result, rerender } = renderHook((isCovered: boolean) => useArtifactVideo({ ...video, isCovered }), {
    initialProps: false,
  });
  const isWantedAfter = (...states: string[]) => {
    act(() => states.forEach(result.current.onChangeState));
    return result.current.isWanted;
  };
  const isWantedWhile = (isCovered: boolean) => {
    rerender(isCovered);
    return result.current.isWanted;
  };
  isWantedAfter('playing');
  expect([true, false, true, false].map(isWantedWhile)).toEqual([false, true, false, true]);
  expect(['paused', 'playing', 'paused', 'playing'].map((state) => isWantedAfter(state))).not.toContain(
    false,
  );
  isWantedWhile(true);
  isWantedAfter('paused', 'playing', 'paused');
  expect(isWantedWhile(false)).toBe(true);
  isWantedAfter('playing');
  isWantedAfter('paused');
  expect([true, false].map(isWantedWhile)).toEqual([false, false]);
  expect(isWantedAfter('playing')).toBe(true);
});
