import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { Activity } from '../models/activity/Activity';
import { Module } from '../models/module/Module';
import { canShowModuleEndSurvey } from '../modules/moduleEndSurvey';
import { ActivityPlayerHelpers } from './ActivityPlayerHelpers';
import { SCROLL_DIRECTION } from './activityLayout';

it('offers an activity only in the organisation’s languages', () => {
  const variants = [{ contentLanguage: 'en' }, { contentLanguage: 'fr' }, {}];
  signInWith({});
  expect(ActivityPlayerHelpers.getActivityAvailableLanguages(variants)).toEqual([]);
  signInWith({
    [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { getContentLanguages: ['fr', 'xx'] } },
  });
  expect(ActivityPlayerHelpers.getActivityAvailableLanguages(variants)).toEqual([
    { id: 'fr', label: 'Français' },
  ]);
  expect(ActivityPlayerHelpers.getActivityAvailableLanguages(null)).toEqual([]);
});

it.each([
  [120, SCROLL_DIRECTION.UN_DETERMINED],
  [121, SCROLL_DIRECTION.DOWN],
  [79, SCROLL_DIRECTION.UP],
])('finds the direction of a scroll from 100 to %i', (offset, direction) => {
  expect(ActivityPlayerHelpers.findDirectionOfSwipe(offset, 100)).toBe(direction);
});

it('returns the positions of unanswered questions', () => {
  const answers = [true, false, false, true].map((isAnswered) => ({ isAnswered: () => isAnswered }));
  expect(ActivityPlayerHelpers.getUnansweredQuestions(answers)).toEqual([2, 3]);
  expect(ActivityPlayerHelpers.getAnsweredAndUnAnsweredQuestions(answers).map((list) => list.length)).toEqual(
    [2, 2],
  );
});

const { SELFPACED, CLASSROOM, LIVE } = Module.ModuleTypes;
it.each([
  [SELFPACED, 5, true, true],
  [SELFPACED, 5, false, false],
  [CLASSROOM, 5, false, true],
  [LIVE, 5, true, false],
  [SELFPACED, 0, true, false],
])(
  'offers the survey at the end of module type %i with evaluation %i, completed: %s',
  (moduleType, evaluationId, isCompleted, expected) => {
    const module = new Module({ moduleType, metaInformation: '{"isSurveyEnabled":true}' });
    module.evaluationId = evaluationId;
    expect(canShowModuleEndSurvey(module, [new Activity({ activityId: 1, isCompleted })])).toBe(expected);
  },
);
