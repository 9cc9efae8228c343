import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { skillServiceUrl } from '../skillRequests';

/** The status of the learner's request for another role. */
export const CareerProgressionStatus = {
  DEFAULT: 0,
  REQUESTED: 1,
  APPROVED: 2,
  REJECTED: 3,
  COMPLETED: 4,
} as const;

/** The page that the career web app opens with. */
export const CareerProgressionRoutes = {
  LEARNER_CAREER_PROGRESSION_LANDINGPAGE: 'LEARNER_CAREER_PROGRESSION_LANDING',
  LEARNER_CAREER_PROGRESSION_PROGRESS: 'LEARNER_CAREER_PROGRESSION_PROGRESS',
} as const;

export interface RoleDetails {
  role: string;
  /** Out of 100. */
  roleScore?: number;
  careerProgressionStatus?: number;
  /** The skills of the new role are available. */
  isMappingAvailable?: boolean;
}

/** The banner and button of the role tile, for the status of the learner's request. */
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

/** The data that the career web app needs: the session and the learner. */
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
