import { beforeEach, expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { LearnerModule } from '../../models/module/LearnerModule';
import { registerFeatures } from '../../shell/registry';
import { canShowCertificate, canShowSurveyPopup } from './completionRules';

const load = async () => () => null;
const designs = [{ moduleType: 1, preferredCertificateDesignIds: [4] }];

beforeEach(() => {
  signInWith({}, { getModuleCertificateConfiguration: () => designs });
  registerFeatures([{ screens: { SURVEY_VIEW: { load } } }]);
});

const end = (meta: object, record: object = {}, isTakenNow = false) => {
  const module = new LearnerModule({
    moduleId: 9,
    moduleType: 1,
    metaInformation: JSON.stringify({ isCertificateAvailable: true, ...meta }),
    activities: [{ activityId: 1, isCompleted: true }],
    ...record,
  });
  return { module, activities: module.activities, isTakenNow };
};
const survey = { surveyId: 7, isSurveyEnabled: true };
const taken = { audienceMeta: '{"webhookResponse":{"score":1}}' };
const pending = { audienceMeta: '{"enrollmentType":1}' };

it.each([
  ['a completed module', end({}), true, false],
  ['one that is not done', end({}, { activities: [{ activityId: 1, isCompleted: false }] }), false, false],
  ['one without a certificate', end({ isCertificateAvailable: false }), false, false],
  ['a live session', end(survey, { moduleType: 2 }), false, false],
  ['the one activity that a class launched', { ...end({}), isLaunched: true }, false, false],
  ['its survey', { ...end(survey), isLaunched: true }, false, false],
  [
    'a launched one of a completed module',
    { ...end({}, { isComplete: true, completionPercentage: 100 }), isLaunched: true },
    true,
    false,
  ],
  ['a survey that comes first', end(survey), false, true],
  ['a survey without an address', end(survey, pending), false, false],
  ['a survey with an address', end({ ...survey, previewUrl: 'https://s.test' }, pending), false, true],
  ['a survey that was taken', end(survey, taken), true, false],
  ['a survey taken just now', end(survey, pending, true), true, false],
])('%s', (_, given, hasCertificate, hasSurvey) => {
  expect([canShowCertificate(given), canShowSurveyPopup(given)]).toEqual([hasCertificate, hasSurvey]);
});

it('offers no survey without its feature, and no certificate without a design', () => {
  signInWith({}, { getModuleCertificateConfiguration: () => '' });
  expect(canShowCertificate(end({}))).toBe(false);
  registerFeatures([]);
  expect(canShowSurveyPopup(end(survey))).toBe(false);
});
