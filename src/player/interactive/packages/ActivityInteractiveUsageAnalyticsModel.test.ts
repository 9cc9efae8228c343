import { beforeEach, expect, it } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { ActivityInteractiveUsageAnalyticsModel } from './ActivityInteractiveUsageAnalyticsModel';

beforeEach(() => signInWith({}, { dbPointer: 'Nordwind' }));

const learner = { userId: 'mila', userName: 'Mila Andersen' };
const scorm = { ...learner, isScrom: true, isAnimatedPpt: false };
const presentation = { ...learner, isScrom: false, isAnimatedPpt: true };
const flat = { ...learner, isScrom: false, isAnimatedPpt: false };
const update = (cmi: object) => ({ type: 'korval_scromupdate', studentData: { data: { cmi } } });

it.each([
  ['the last visit', scorm, ['{"cmi":{"location":"1"}}', '{"cmi":{"location":"2"}}', '{}', ''], '2'],
  ['the visit before a broken one', scorm, ['{"cmi":{"location":"1"}}', '{"cmi":'], '1'],
  ['the start', scorm, ['{"other":1}'], ''],
  ['nothing', presentation, [], undefined],
  ['nothing, whatever was before', flat, ['{"cmi":{"location":"1"}}'], undefined],
])('starts from %s', (_, options, previousUsageAnalytics, location) => {
  const model = new ActivityInteractiveUsageAnalyticsModel({ ...options, previousUsageAnalytics });
  expect(model.getCurrentUsageAnalytics().cmi?.location).toBe(location);
});

it.each([
  ['unknown to a package that begins', scorm, null, false],
  ['complete', scorm, update({ completion_status: 'completed' }), true],
  ['passed', presentation, update({ success_status: 'passed' }), true],
  ['in other letters', scorm, update({ completion_status: 'Completed' }), false],
  ['of something else', scorm, { cmi: { completion_status: 'completed' } }, false],
  ['left out by flat content', flat, null, true],
  ['incomplete', flat, { 'cmi.core.lesson_status': 'incomplete' }, false],
  ['passed by flat content', flat, { 'cmi.core.lesson_status': 'passed' }, true],
])('decides whether content is complete if its status is %s', (_, options, message, expected) => {
  const model = new ActivityInteractiveUsageAnalyticsModel(options);
  if (message) model.updatecurrentUsageAnalytics(message);
  expect(model.isUsageComplete()).toBe(expected);
});

it('replaces the learner’s id and name that the content sends', () => {
  const model = new ActivityInteractiveUsageAnalyticsModel(scorm);
  model.updatecurrentUsageAnalytics(update({ learner_id: 'somebody' }));
  expect(model.getCurrentUsageAnalytics().cmi).toMatchObject({
    learner_id: 'mila',
    learner_name: 'Mila Andersen',
  });
});
