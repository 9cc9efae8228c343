import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { VideoViewProps } from '../../media/players/VideoView';
import { Activity } from '../../models/activity/Activity';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ActivityThemesCompletionView } from './ActivityThemesCompletionView';

let video: VideoViewProps | null = null;
vi.mock('../../media/players/VideoView', () => ({
  VideoView: (props: VideoViewProps) => {
    video = props;
    return null;
  },
}));

const onNavigateToNextActivity = vi.fn();
const open = (params: object) =>
  render(
    <ActivityThemesCompletionView
      navigation={fakeNavigation()}
      route={{ key: 'a', name: 'b', params: { onNavigateToNextActivity, videoUrl: 'v.mp4', ...params } }}
    />,
  );
const next = { hasNextActivity: true, nextActivity: new Activity({ activityId: 2, name: 'Knots' }) };

beforeEach(() => {
  vi.useFakeTimers();
  onNavigateToNextActivity.mockClear();
});
afterEach(() => {
  vi.useRealTimers();
});

it('leads on only once when the next activity is pressed and the video ends', () => {
  open({ ...next, isModuleCompleted: false });
  screen.getByText('You completed the activity.');
  fireEvent.click(screen.getByText('Knots'));
  act(() => video?.onEnd?.({ duration: 12 }));
  expect(onNavigateToNextActivity).toHaveBeenCalledTimes(1);
});

it('does not wait for a video that cannot be played', async () => {
  open({ ...next, canShowDoneButton: true, isModuleCompleted: true });
  expect(screen.queryByText('Knots')).toBeNull();
  act(() => video?.onError?.({ message: '' }));
  expect(onNavigateToNextActivity).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(3500));
  expect(onNavigateToNextActivity).toHaveBeenCalledTimes(1);
});
