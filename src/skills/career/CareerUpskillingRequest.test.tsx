import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { CareerProgressionStatus } from '../assessments/careerProgression';
import { MySkillsWidgetRoleTile } from '../assessments/MySkillsWidgetRoleTile';
import { CareerUpskillingRequest } from './CareerUpskillingRequest';

const server = fakeServer({ lxpSkillServiceAPIUrl: 'https://skills.test/' });

it('shows an approval of which the server has sent only null', async () => {
  signInWith({}, { userId: 7 });
  server.answer('career-progression/complete', { managerComments: null, targetRoleName: null, skills: null });
  const navigate = vi.fn();
  const navigation = fakeNavigation({ navigate });
  const roleDetails = { role: 'Rigger', careerProgressionStatus: CareerProgressionStatus.APPROVED };
  const tile = render(<MySkillsWidgetRoleTile roleDetails={roleDetails} navigation={navigation} />);
  fireEvent.click(screen.getByText('Start upskilling'));
  await waitFor(() => expect(navigate).toHaveBeenCalledTimes(1));
  const [name, params] = navigate.mock.calls[0];
  tile.unmount();
  render(<CareerUpskillingRequest navigation={navigation as any} route={{ key: 'request', name, params }} />);
  expect(document.body.textContent).toMatch(/^Your request for the role +is approved/);
  expect(screen.queryByText(/null/)).toBeNull();
});
