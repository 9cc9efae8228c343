import type { Feature } from '../../shell/registry';

declare module '../../shell/routes' {
  interface Routes {
    /** 0 for no role. */
    LXP_ONBOARDING_SKILL_SELECTION: { roleId?: number };
    LXP_ONBOARDING_AVATAR_SELECTION: { selectedSkillIds?: number[] };
  }
}

/** The first steps of new colleagues: role, skills, picture. */
export const onboarding: Feature = {
  screens: {
    LXP_ONBOARDING_AVATAR_SELECTION: {
      load: async () => (await import('./LXPOnboardingAvatarSelection')).LXPOnboardingAvatarSelection,
      header: { headerShown: false },
    },
    LXP_ONBOARDING_ROLE_SELECTION: {
      load: async () => (await import('./LXPOnboardingRoleSelection')).LXPOnboardingRoleSelection,
      header: { headerShown: false },
    },
    LXP_ONBOARDING_SKILL_SELECTION: {
      load: async () => (await import('./LXPOnboardingSkillSelection')).LXPOnboardingSkillSelection,
      header: { headerShown: false },
    },
    ONBOARDING_WEB_VIEW: {
      load: async () => (await import('./OnboardingMfe')).OnboardingMfe,
      header: { headerShown: false },
    },
  },
};
