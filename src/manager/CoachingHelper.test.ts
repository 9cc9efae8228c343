import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { type CoachableRecord, CoachingCondition, CoachingHelper, PeopleStatus } from './CoachingHelper';

const { COACH_NOW, AWAIT_COACH, ACCEPT_COACH, COACH_UNAVAILABLE, VIEW_METRICS } = PeopleStatus;

function use(entitlements: Record<string, boolean>) {
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: entitlements } });
}

const condition = (coachingCondition: number, percentage = 80) => ({
  canShowCoachingOnlyWhenTargetNotSatisfied: true,
  coachingCondition,
  percentage,
});
const scored = (conditionMetaData: CoachableRecord['conditionMetaData'], more: CoachableRecord = {}) => ({
  kpiScore: 40,
  kpiTarget: 50,
  kpiQualitativeScore: null,
  conditionalCoachingEnabled: true,
  conditionMetaData,
  ...more,
});
const { LESS_THAN, LESS_OR_EQUAL, GREATER_THAN, EQUAL_TO, NOT_EQUAL_TO } = CoachingCondition;

it.each<[string, CoachableRecord, PeopleStatus | undefined]>([
  ['no condition', scored(null), VIEW_METRICS],
  ['below the threshold', scored(condition(LESS_THAN, 90)), COACH_NOW],
  ['the same as text', scored(JSON.stringify(condition(LESS_THAN, 90))), COACH_NOW],
  ['at the threshold', scored(condition(LESS_THAN)), COACH_UNAVAILABLE],
  ['at most the threshold', scored(condition(LESS_OR_EQUAL)), COACH_NOW],
  ['coached already', scored(condition(LESS_OR_EQUAL), { isActionTaken: true }), AWAIT_COACH],
  [
    'coached and accepted',
    scored(condition(LESS_OR_EQUAL), { isActionTaken: true, isCoachingAccepted: true }),
    ACCEPT_COACH,
  ],
  [
    'nothing out of nothing',
    scored(condition(GREATER_THAN), { kpiScore: 0, kpiTarget: 0 }),
    COACH_UNAVAILABLE,
  ],
  ['an unknown comparison', scored(condition(NOT_EQUAL_TO)), undefined],
  [
    'a choice as text',
    scored(condition(EQUAL_TO), { kpiScore: null, kpiQualitativeScore: '3', kpiQualitativeTarget: 3 }),
    COACH_NOW,
  ],
  ['no result at all', scored(condition(LESS_THAN), { kpiScore: null }), COACH_UNAVAILABLE],
])('offers a manager the right step for a reportee: %s', (_, record, status) => {
  use({ canShowMetrics: true, canShowCoachingModule: true, canShowCoachingOnlyWhenKpiExists: true });
  expect(CoachingHelper.getMyPeopleStatus(record)).toBe(status);
});

it('offers coaching without KPIs only where it is switched on', () => {
  use({ canShowCoachingModule: true });
  expect(CoachingHelper.getMyPeopleStatus(scored(null))).toBe(COACH_NOW);
  use({});
  expect(CoachingHelper.getMyPeopleStatus(scored(null))).toBe(PeopleStatus.KPI_METRIC_FEATURE_DISABLE);
});
