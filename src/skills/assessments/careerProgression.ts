import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { skillServiceUrl } from '../skillRequests';

/** How far the learner's wish for another role is. */
export const CareerProgressionStatus = {
  DEFAULT: 0,
  REQUESTED: 1,
  APPROVED: 2,
  REJECTED: 3,
  COMPLETED: 4,
} as const;

/** The page that the career web app begins with. */
export const CareerProgressionRoutes = {
  LEARNER_CAREER_PROGRESSION_LANDINGPAGE: 'LEARNER_CAREER_PROGRESSION_LANDING',
  LEARNER_CAREER_PROGRESSION_PROGRESS: 'LEARNER_CAREER_PROGRESSION_PROGRESS',
} as const;

export interface RoleDetails {
  role: string;
  /** Of 100. */
  roleScore?: number;
  careerProgressionStatus?: number;
  /** The new role's skills can be looked at. */
  isMappingAvailable?: boolean;
}

/** What the tile says of the wish, and what its button leads to. */
export function getCareerStep({ careerProgressionStatus, isMappingAvailable }: RoleDetails): {
  buttonText?: string;
  bannerText?: string;
} {
  const texts = CurrentLanguage.Language.mySkills;
  switch (careerProgressionStatus) {
    case CareerProgressionStatus.DEFAULT:
      return { buttonText: texts.selectCareerPathText };
    case CareerProgressionStatus.REQUESTED:
      return { bannerText: texts.careerUpskillingRequest };
    case CareerProgressionStatus.APPROVED:
      return { buttonText: texts.startUpskilling, bannerText: texts.careerRequestApproved };
    case CareerProgressionStatus.REJECTED:
      return { buttonText: texts.selectCareerPathText, bannerText: texts.careerReuqestRejected };
    case CareerProgressionStatus.COMPLETED:
      return isMappingAvailable
        ? { buttonText: texts.viewCareerProgress }
        : { bannerText: texts.careerRequestApproved };
    default:
      return {};
  }
}

/** The session and the learner, as the career web app reads them. */
export function getCareerRequestData(status: number | undefined) {
  const { userId, userName, firstName, dbPointer, userImage } = AppHelper.getAppUser();
  const { LEARNER_CAREER_PROGRESSION_LANDINGPAGE, LEARNER_CAREER_PROGRESSION_PROGRESS } =
    CareerProgressionRoutes;
  return {
    accessToken: AppHelper.retrieveUserToken(),
    languageKey: 'en',
    vantemorAPIUrl: AppHelper.getApiUrl(''),
    lxpSkillServiceAPIUrl: skillServiceUrl(''),
    routeToLoad:
      status === CareerProgressionStatus.COMPLETED
        ? LEARNER_CAREER_PROGRESSION_PROGRESS
        : LEARNER_CAREER_PROGRESSION_LANDINGPAGE,
    user: JSON.stringify({
      userId,
      userName,
      displayName: firstName,
      dbPointer,
      profileImageUrl: userImage,
    }),
    terminologyInfoString: TerminologyHelper.retrieveUserTerminologyInfoString(),
  };
}
