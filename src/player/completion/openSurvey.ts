import type { Navigation } from '../../core/Navigation';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { openSurveyPage } from '../../webapps/openSurveyPage';
import { openModuleEndSurvey } from '../moduleEndSurvey';

interface SurveyOptions {
  navigation: Navigation;
  module: LearnerModule;
  hasCertificate: boolean;
  /**
   * Not called for a survey that opens outside the app. The module shows it as taken once it is loaded again.
   */
  onCompleted: () => void;
}

export async function openSurvey({ navigation, module, hasCertificate, onCompleted }: SurveyOptions) {
  if (module.evaluationId) {
    openModuleEndSurvey(navigation, module, onCompleted);
    return;
  }
  const uri = String(module.getMetaInformation().previewUrl ?? '');
  await openSurveyPage(navigation, {
    uri,
    moduleData: module,
    showCertificate: hasCertificate,
    onComplete: onCompleted,
  });
}
