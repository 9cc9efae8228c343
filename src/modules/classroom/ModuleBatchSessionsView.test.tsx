import { act, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ModuleBatchSessionsView } from './ModuleBatchSessionsView';

afterEach(() => void vi.useRealTimers());

it('offers a session’s buttons as it begins, and says when it is over', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9, 58, 30) });
  signInWith({ [Id.SYSTEM_CONFIGURATION]: { clientDefaults: { enableHybridClassroom: true } } });
  const session = {
    moduleSessionRecordId: 8,
    sessionStartDate: new Date(2026, 2, 5, 10).toISOString(),
    sessionEndDate: new Date(2026, 2, 5, 11).toISOString(),
    liveProviderDetail: { providerType: LearningPartnerTables.Partners.ZOOM },
  };
  const batch = new ModuleBatch({ batchStatus: 2, iltBatchSessions: [session] });
  render(<ModuleBatchSessionsView showBarcodeScanner batch={batch} navigation={fakeNavigation()} />);
  const { classroom, liveClass, module } = CurrentLanguage.Language;
  const marks = () =>
    [liveClass.joinNowText, module.scanQRCode, classroom.sessionEnded].filter((text) =>
      screen.queryByText(text),
    );
  expect(marks()).toEqual([]);
  act(() => vi.advanceTimersByTime(90_000));
  expect(marks()).toEqual([liveClass.joinNowText, module.scanQRCode]);
  act(() => vi.advanceTimersByTime(14 * 3_600_000));
  expect(marks()).toEqual([module.scanQRCode, classroom.sessionEnded]);
});
