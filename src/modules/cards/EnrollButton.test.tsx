import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { LearnerModule, type LearnerModuleRecord } from '../../models/module/LearnerModule';
import { EnrollButton } from './EnrollButton';

afterEach(() => vi.restoreAllMocks());

const UDEMY = 1;
const live = { moduleType: 2, moduleState: 2 };
const recorded = { ...live, isRecordingAvailable: true };

it.each<[status: number, partnerId: number, module: LearnerModuleRecord, label: string, isOn: boolean]>([
  [1, 0, {}, 'Enroll now', true],
  [1, UDEMY, {}, 'Go to Udemy', true],
  [2, 0, {}, 'Enrolling…', false],
  [2, UDEMY, {}, 'Please wait…', false],
  [4, 0, {}, 'Just a moment…', false],
  [4, UDEMY, {}, 'Please wait…', false],
  [3, UDEMY, { moduleType: 3 }, 'Learn now', true],
  [3, 0, { moduleType: 1, isAccessible: false }, 'Learn now', false],
  [3, 0, { ...live, moduleState: 1 }, 'Scheduled', false],
  [3, 0, live, 'View', true],
  [3, 0, recorded, 'Watch recording', true],
  [3, 0, { ...recorded, isExternalProvider: true }, 'Learn now', true],
  // This class is running now: its id is among the active sessions.
  [3, 0, { ...recorded, moduleId: 50 }, 'Learn now', true],
])(
  'enrolment status %i, partner %i, module %j: the button says "%s"',
  (enrollStatus, partnerId, record, label, isOn) => {
    vi.spyOn(LiveClassHelper, 'getAllActiveSessions').mockReturnValue([{ liveSessionId: 50 }]);
    const press = vi.fn();
    const moduleData = new LearnerModule(record);
    render(<EnrollButton {...{ enrollStatus, partnerId, moduleData }} clickMethod={press} />);
    fireEvent.click(screen.getByText(label));
    expect(press).toHaveBeenCalledTimes(isOn ? 1 : 0);
  },
);
