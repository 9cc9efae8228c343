import type { Navigation } from '../../core/Navigation';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { openModuleEndSurvey } from '../../modules/moduleEndSurvey';
import { appState } from '../../platform/appState';
import { openSurveyPage } from '../../webapps/openSurveyPage';

interface SurveyOptions {
  navigation: Navigation;
  module: LearnerModule;
  hasCertificate: boolean;
  /** Not called for a survey that opens outside the app. */
  onCompleted: () => void;
  /** Loads the module again, which then shows whether the survey was taken. */
  reload: () => void;
}

export async function openSurvey(options: SurveyOptions) {
  const { navigation, module, hasCertificate, onCompleted, reload } = options;
  if (module.evaluationId) {
    openModuleEndSurvey(navigation, module, onCompleted);
    return;
  }
  const uri = String(module.getMetaInformation().previewUrl ?? '');
  const stopWaiting = appState.onReturn(reload);
  const isOutside = await openSurveyPage(navigation, {
    uri,
    moduleData: module,
    showCertificate: hasCertificate,
    onComplete: onCompleted,
  });
  if (!isOutside) stopWaiting();
}
