import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { SkillAssessmentButton } from './SkillAssessmentButton';

const calls = {
  createSkillAssesment: vi.fn(),
  onTakeSkillAssessmentPressed: vi.fn(),
  navigateToEvaluationWebView: vi.fn(),
};
beforeEach(() => {
  vi.clearAllMocks();
  signInWith({});
});

const show = (skill: object, more: object = {}) =>
  render(
    <SkillAssessmentButton
      {...calls}
      checkEvaluationAvailability={(type) => type !== 1}
      skill={{ toAllowSelfAssessment: true, status: 0, assessmentType: 4, ...skill }}
      {...more}
    />,
  );
const press = (name: RegExp) => fireEvent.click(screen.getByRole('button', { name }));

it('starts the kind of assessment that the provider needs', () => {
  show({ currentSkillScore: -1 });
  press(/Take assessment/);
  expect(calls.createSkillAssesment).toHaveBeenCalledTimes(1);
  for (const [index, assessmentType] of [8, 2].entries()) {
    show({ assessmentType });
    fireEvent.click(screen.getAllByRole('button', { name: /Take assessment/ })[index + 1]);
    expect(calls.onTakeSkillAssessmentPressed).toHaveBeenCalledTimes(index + 1);
  }
});

it.each([
  ['one with a score', { currentSkillScore: 40 }, {}, ''],
  ['one that learners may not begin', { toAllowSelfAssessment: false }, {}, ''],
  ['a list of enrolled skills', {}, { isShowEnrolledSkill: true }, ''],
  ['the pro edition', {}, {}, 'lxppro'],
])('hides the button for %s', (_, skill, more, product) => {
  signInWith({ [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientProducts: [product] } });
  expect(show(skill, more).container.textContent).toBe('');
});

it.each([
  [0, 1],
  [2, 0],
])(
  'warns of assessments that the app can’t run; with status %i, the warning reacts to %i presses',
  (status, times) => {
    show({ assessmentType: 1, status });
    press(/Not available/);
    expect(calls.navigateToEvaluationWebView).toHaveBeenCalledTimes(times);
  },
);
