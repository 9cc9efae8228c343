import { AppHelper } from '../../core/AppHelper';
import { readList, readRecords } from '../../core/lib/readValues';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { canShowModuleEndSurvey } from '../../modules/moduleEndSurvey';
import {
  areMandatoryActivitiesCompleted,
  isActivityCompleted,
  type ListedActivities,
} from '../module/activityStates';
import { moduleEndSteps } from './moduleEndSteps';

interface ModuleEnd extends ListedActivities {
  /** The learner took the survey or opened the certificate during this visit. */
  isTakenNow: boolean;
}

const isDone = (end: ModuleEnd) =>
  end.module.isSelfPaced() && (end.module.isModuleCompleted() || areMandatoryActivitiesCompleted(end));

const hasSurvey = (module: LearnerModule) => (module.getMetaInformation().surveyId ?? '') !== '';

function hasCertificateDesign(): boolean {
  const designs = readRecords(AppHelper.getAppUser()?.getModuleCertificateConfiguration?.());
  return designs.some(
    ({ moduleType, preferredCertificateDesignIds }) =>
      moduleType === ModuleTypes.SELFPACED && readList(preferredCertificateDesignIds).length > 0,
  );
}

/** Graded activities must be completed even if they are optional. */
const checkAllAssessmentsGraded = ({ module, activities }: ModuleEnd) =>
  activities.every(({ isGraded }, index) => !isGraded || isActivityCompleted(module, activities, index));

export function canShowCertificate(end: ModuleEnd): boolean {
  const { module, isTakenNow } = end;
  if (!isDone(end) || module.isCertificateAvailable !== true || !hasCertificateDesign()) return false;
  if (!checkAllAssessmentsGraded(end)) return false;
  const isSurveyFirst = hasSurvey(module) && module.getMetaInformation().isSurveyEnabled === true;
  return !isSurveyFirst || isTakenNow || (module.audienceMeta !== '' && module.isSurveyTaken());
}

export function canShowSurveyPopup(end: ModuleEnd): boolean {
  const { module, activities, isLaunched, isTakenNow } = end;
  if (isLaunched && !module.isModuleCompleted()) return false;
  if (moduleEndSteps.evaluation() && canShowModuleEndSurvey(module, activities)) return true;
  if (!moduleEndSteps.survey() || isTakenNow || !hasSurvey(module) || module.isSurveyTaken() || !isDone(end))
    return false;
  return module.audienceMeta === '' || Boolean(module.getMetaInformation().previewUrl);
}
