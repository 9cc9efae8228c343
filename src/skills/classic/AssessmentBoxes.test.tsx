import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { AssessmentBoxes } from './AssessmentBoxes';

const server = fakeServer({ lxpSkillServiceAPIUrl: 'https://skills.test/' });
const competencyLevels = [{ level: 1, levelName: 'Novice', levelDescription: '' }];
const press = (text: string) => fireEvent.click(screen.getByText(text));

it('says that the rating is complete once its sheet has closed', async () => {
  signInWith({}, { userId: 7 });
  server.answer('v1/skill-assessments', true);
  const onSaved = vi.fn();
  const asked = { kind: 'selfRating', skill: { skillId: 1, name: 'Climbing' }, competencyLevels } as const;
  render(<AssessmentBoxes asked={asked} onSaved={onSaved} />);
  fireEvent.keyDown(await screen.findByRole('slider'), { key: 'ArrowRight' });
  press('Yes, Submit');
  await screen.findByText('Assessment completed');
  expect([screen.queryByRole('slider'), onSaved.mock.calls.length]).toEqual([null, 1]);
});

it('only tells the lists about a rating whose sheet a notification has closed', async () => {
  signInWith({}, { userId: 7 });
  const settle = server.hold('v1/skill-assessments');
  const onSaved = vi.fn();
  const boxes = (name: string) => (
    <AssessmentBoxes
      asked={{ kind: 'selfRating', skill: { skillId: 1, name }, competencyLevels }}
      onSaved={onSaved}
    />
  );
  const { rerender } = render(boxes('Climbing'));
  fireEvent.keyDown(await screen.findByRole('slider'), { key: 'ArrowRight' });
  press('Yes, Submit');
  act(() => AppEvents.fire('screen:makeRoom'));
  await waitFor(() => expect(screen.queryByRole('slider')).toBeNull());

  rerender(boxes('Sailing'));
  await screen.findByRole('slider', { name: 'Sailing' });
  await act(() => settle(true));
  await waitFor(() => expect(onSaved).toHaveBeenCalledTimes(1));
  press('Skip for now');
  await waitFor(() => expect(screen.queryByRole('slider')).toBeNull());
  expect(screen.queryByText('Assessment completed')).toBeNull();
  expect(onSaved).toHaveBeenCalledTimes(1);
});
