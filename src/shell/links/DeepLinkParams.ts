/** Where a link leads once the person is signed in. */
export interface DeepLinkParams {
  moduleType?: number;
  moduleId?: string;
  categoryId?: string | null;
  viewSource?: string | null;
  canNavigateToModuleDetailsView?: boolean;
  isSkillWheel?: boolean;
  recommendedViewAll?: boolean;
  isCoaching?: boolean;
  myPeopleAnalytics?: boolean;
  isCareerAdvancement?: boolean;
  isTodoListLanding?: boolean;
  isJourneyListLanding?: boolean;
  isContentCollectionListLanding?: boolean;
  isContentCollection?: boolean;
  isForms?: boolean;
  isAdoptionLogger?: boolean;
  skillId?: string;
  journeyId?: string;
  providerSessionId?: string;
  collectionId?: string;
  formData?: string;
  buzzId?: string;
  programId?: number;
  contextId?: number;
  region?: string;
  entityId?: string;
  identifier?: string | null;
  redirectUrl?: string;
}
