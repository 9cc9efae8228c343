import { beforeEach, vi } from 'vitest';
import type { ActivityPlayerProps } from '../src/player/ActivityPlayerProps';

/** What the module player hands to an activity's player: activity 7, the first of two in module 4. */
export function activityPlayer() {
  const calls = {
    onBack: vi.fn(),
    onNext: vi.fn(),
    onExitModuleOrActivity: vi.fn(),
    onAnyActivityOpened: vi.fn(),
    onChangeLanguage: vi.fn(),
    onUpdateActivityConsumed: vi.fn(),
  };
  beforeEach(() => {
    for (const call of Object.values(calls)) call.mockReset();
  });
  const props = (more: Partial<ActivityPlayerProps> = {}) =>
    ({
      ...calls,
      activityId: 7,
      displayedActivityId: 7,
      moduleId: 4,
      isHostedModule: false,
      activityVariantsInfo: [],
      contentLanguageOfPreferredActivityOfAVariant: 'en',
      canShowFooterNavigation: true,
      currentActivityIndex: 0,
      totalNoOfActivities: 2,
      earlyWarningModalRef: { current: null },
      infoIconModalRef: { current: null },
      shouldShowEarlyCompletionWarning: () => false,
      fetchStatusAndShowInfoIcon: vi.fn(),
      setAnalyticsTracker: vi.fn(),
      ...more,
    }) as unknown as ActivityPlayerProps;
  return { calls, props };
}
