import type { Feature } from '../../shell/registry';

export const assignment: Feature = {
  screens: { ASSIGNMENT_FEEDBACK_VIEW: { header: { headerShown: false } } },
};
