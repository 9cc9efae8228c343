import { AppHelper } from '../../../core/AppHelper';
import { readList, readRecords } from '../../../core/lib/readValues';
import { Module } from '../../../models/module/Module';

/** Whether the organisation has chosen a design for the certificates of classroom modules. */
const hasDesign = () =>
  readRecords(AppHelper.getAppUser().getModuleCertificateConfiguration()).some(
    ({ moduleType, preferredCertificateDesignIds }) =>
      moduleType === Module.ModuleTypes.CLASSROOM && readList(preferredCertificateDesignIds).length > 0,
  );

/** Learners who attended get a certificate, but have to answer the survey first. */
export const canShowCertificate = (module: Module, hasSurvey: boolean): boolean =>
  Boolean(module.isComplete && module.isCertificateAvailable) &&
  hasDesign() &&
  module.isUserPresentInModule() &&
  (!hasSurvey || module.isSurveyTaken());
