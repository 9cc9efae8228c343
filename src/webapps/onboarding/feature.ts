import type { Feature } from '../../shell/registry';

export const onboarding: Feature = {
  screens: {
    LXP_ONBOARDING_AVATAR_SELECTION: { header: { headerShown: false } },
    LXP_ONBOARDING_ROLE_SELECTION: { header: { headerShown: false } },
    LXP_ONBOARDING_SKILL_SELECTION: { header: { headerShown: false } },
    ONBOARDING_WEB_VIEW: {
      load: async () => (await import('./OnboardingMfe')).OnboardingMfe,
      header: { headerShown: false },
    },
  },
};
