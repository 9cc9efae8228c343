import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { useArtifactVideo } from './useArtifactVideo';

it('goes on after a hint, though the player is slow to say that it has paused, until the learner pauses it', () => {
  signInWith({});
  const video = {
    artifact: new ArtifactModule({ type: 'video' }),
    tracker: undefined,
    player: { current: null },
  };
  const { result, rerender } = renderHook((isCovered: boolean) => useArtifactVideo({ ...video, isCovered }), {
    initialProps: false,
  });
  const isWantedAfter = (state: string) => {
    act(() => result.current.onChangeState(state));
    return result.current.isWanted;
  };
  isWantedAfter('playing');
  rerender(true);
  expect(result.current.isWanted).toBe(false);
  rerender(false);
  expect(['paused', 'playing', 'paused'].map(isWantedAfter)).toEqual([true, true, false]);
});
