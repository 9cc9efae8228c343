import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { session } from '../../core/session/session';
import { useEnrolment } from './useEnrolment';

const server = fakeServer({ skillLearningServiceAPIUrl: 'https://learning.test/' });

const noNews = () => {};
function Journeys({ onEnrolled = noNews }: { onEnrolled?: (journeyId: number) => void }) {
  const { ask, isSending, box } = useEnrolment(onEnrolled);
  return (
    <>
      {[1, 2].map((journeyId) => (
        <button
          key={journeyId}
          type="button"
          disabled={isSending(journeyId)}
          onClick={() => ask({ journeyId, journeyName: `Journey ${journeyId}` })}
        >
          {`Join ${journeyId}`}
        </button>
      ))}
      {box}
    </>
  );
}

it('lets nobody join a journey twice, also from another screen or while another one is being joined', async () => {
  signInWith({}, { userId: 7 });
  const settle = server.hold('');
  const { unmount } = render(<Journeys />);
  const button = (journeyId: number) => screen.getByText(`Join ${journeyId}`) as HTMLButtonElement;
  for (const journeyId of [1, 2]) {
    fireEvent.click(button(journeyId));
    fireEvent.click(screen.getByText(/^Yes/));
  }
  unmount();
  const onEnrolled = vi.fn();
  const fire = vi.spyOn(AppEvents, 'fire');
  render(<Journeys onEnrolled={onEnrolled} />);
  expect([1, 2].map((journeyId) => button(journeyId).disabled)).toEqual([true, true]);
  await act(() => settle({}));
  expect(onEnrolled.mock.calls).toEqual([[1], [2]]);
  // The home lists journeys, too, and has to reload them.
  expect(fire).toHaveBeenCalledWith('refreshStandardJourney');
  expect([1, 2].map((journeyId) => button(journeyId).disabled)).toEqual([false, false]);
});

it('lets the next person join a journey although a logout has cut off the same request', async () => {
  session.storeUserToken('first');
  signInWith({}, { userId: 7 });
  const settle = server.hold('');
  const { unmount } = render(<Journeys />);
  fireEvent.click(screen.getByText('Join 1'));
  fireEvent.click(screen.getByText(/^Yes/));
  unmount();
  session.forgetUserToken();
  await settle({});
  render(<Journeys />);
  expect((screen.getByText('Join 1') as HTMLButtonElement).disabled).toBe(false);
});

it('has the journeys loaded anew after a try without a reply, which may have worked', async () => {
  signInWith({}, { userId: 7 });
  const fire = vi.spyOn(AppEvents, 'fire');
  render(<Journeys />);
  server.isOffline = true;
  fireEvent.click(screen.getByText('Join 1'));
  fireEvent.click(screen.getByText(/^Yes/));
  await vi.waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(fire).toHaveBeenCalledWith('refreshStandardJourney');
  expect(fire).not.toHaveBeenCalledWith('journey:joined', 1);
});
