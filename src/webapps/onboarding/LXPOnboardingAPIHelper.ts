import { AppHelper } from '../../core/AppHelper';
import { downloadAsBase64 } from '../../core/files/downloadAsBase64';
import { readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getJson } from '../../core/requests/request';
import { sendCommand } from '../../core/requests/sendCommand';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';

export interface OnboardingRole {
  id: number;
  role: string;
  icon?: SvgAsset;
}

export interface OnboardingSkill {
  skillId: number;
  skill: string;
}

interface StepStatus {
  stepId: number;
  skip: boolean;
  /** JSON text of what was chosen; empty for nothing. */
  userAction: string;
}

const { marketing, sales, developer, pManager, consultant, manager, hr, designer, engineer } = SvgAssets;
const roleIcons = [marketing, sales, developer, pManager, consultant, manager, hr, designer, engineer];

const onboardingUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.LXP_SKILL_SERVICE, `v1/onboarding/${path}`);

const fetchList = async <Item extends object>(path: string) =>
  readRecords<Item>(await getJson(onboardingUrl(path)));

const fetchRoles = async (path: string): Promise<OnboardingRole[]> =>
  (await fetchList<{ roleId: number; roleName: string }>(path)).map(({ roleId, roleName }, index) => ({
    id: roleId,
    role: roleName,
    icon: roleIcons[index],
  }));

/** The requests of a new colleague's first steps. */
export const LXPOnboardingAPIHelper = {
  fetchOnboardingSkills: () => fetchList<OnboardingSkill>('skills'),
  fetchSuggestedOnboardingSkills: (roleId: number) =>
    fetchList<OnboardingSkill>(`suggested-skills?roleId=${urlPart(roleId)}`),
  fetchSuggestedRoles: () => fetchRoles('suggested-roles'),
  searchRoles: (text: string) => fetchRoles(`roles?role=${urlPart(text)}`),

  updateStatus: ({ stepId, skip, userAction }: StepStatus) =>
    sendCommand(onboardingUrl('status'), { stepId, skip, userAction }),

  mapSkillsToUser: (skillIds: number[]) =>
    sendCommand(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), {
      skills: skillIds.map((skillId) => ({ skillId })),
      userContext: AppHelper.UserContexts.LEARNER,
      isSelfEnrolled: true,
      enrollmentSource: 1,
    }),

  /** The service expects "image/png" for every picture, whatever its real type is. */
  async uploadUserAvatar(avatarUrl: string) {
    const userImage = `data:image/png;base64,${await downloadAsBase64(avatarUrl)}`;
    await sendCommand(AppHelper.getApiUrl('api/user/profile-image'), { userImage });
  },
};
