import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { registerFeatures } from '../../shell/registry';
import { type OpenModule, openingOf } from '../module/openingOf';
import { useNextSteps } from './useNextSteps';

it('offers the survey again after a coaching has reset the module', () => {
  signInWith({});
  registerFeatures([{ screens: { SURVEY_VIEW: { load: async () => () => null } } }]);
  const record = {
    moduleId: 9,
    moduleType: 1,
    metaInformation: '{"surveyId":7}',
    activities: [{ activityId: 1, isCompleted: true }],
  };
  const opening = openingOf(record, record, { isHostedModule: false }) as OpenModule;
  const options = { opening, isListOnShow: true, navigation: {} as any, reload: vi.fn() };
  const { result, rerender } = renderHook(() => useNextSteps({ ...options, handleCertificate: vi.fn() }));
  expect(result.current.canShowSurveyPopup).toBe(true);
  act(() => result.current.openCertificateView());
  expect(result.current.canShowSurveyPopup).toBe(false);
  vi.setSystemTime(Date.now() + 1000);
  act(() => AppEvents.fire('module:reset', 9));
  rerender();
  expect(result.current.canShowSurveyPopup).toBe(true);
  vi.useRealTimers();
});
