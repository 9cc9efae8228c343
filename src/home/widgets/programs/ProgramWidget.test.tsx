import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { LogHelper } from '../../../core/telemetry/LogHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { queryClient } from '../../../ui/lists/queryClient';
import { ProgramWidget } from './ProgramWidget';

const server = fakeServer({ skillLearningServiceAPIUrl: 'https://skills.test/' });
afterEach(() => queryClient.clear());

const program = { programId: 4, name: 'Safety', skillCount: 1 };

it.each([
  [[{ programId: 4, skillScore: 72 }], '72'],
  [null, undefined],
])('shows the programs with the scores %j, and opens the skills of one', async (scores, shown) => {
  const dashboardConfig = { program: { enabled: true, showProgramScore: true } };
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { dashboardConfig } } });
  vi.spyOn(LogHelper, 'logError').mockResolvedValue(undefined as never);
  vi.spyOn(LogHelper, 'logInfo').mockResolvedValue(undefined as never);
  server.answer('', [program]);
  if (scores) server.answer('api/skillScores', scores);
  else server.refuse('api/skillScores', 503);
  const navigate = vi.fn();
  render(<ProgramWidget navigation={fakeNavigation({ navigate })} />);
  fireEvent.click(await screen.findByText('Safety'));
  expect(screen.queryByText(/^\d+$/)?.textContent).toBe(shown);
  expect(navigate).toHaveBeenCalledWith(
    RouteNames.MAXED_SINGLE_WIDGET_VIEW,
    { key: 1, title: 'Safety', programId: 4, fromProgramWidget: 'fromProgramWidget' },
    expect.anything(),
  );
});
