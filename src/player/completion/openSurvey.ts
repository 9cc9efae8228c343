import { PlatformHelper } from '../../core/device/PlatformHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppBrowserHelper } from '../../ui/AppBrowserHelper';
import { openLink } from '../../ui/openLink';
import { openModuleEndSurvey } from '../moduleEndSurvey';

interface SurveyOptions {
  navigation: any;
  module: LearnerModule;
  hasCertificate: boolean;
  /** Never called for a survey that opens outside the app: the module tells once it is loaded again. */
  onCompleted: () => void;
}

export async function openSurvey({ navigation, module, hasCertificate, onCompleted }: SurveyOptions) {
  if (module.evaluationId) {
    openModuleEndSurvey(navigation, module, onCompleted);
    return;
  }
  const uri = String(module.getMetaInformation().previewUrl ?? '');
  if (!ApplicationSettingsHelper.openSurveyInCustomTab) {
    navigateToScreen(navigation, RouteNames.SURVEY_VIEW, {
      uri,
      moduleData: module,
      showCertificate: hasCertificate,
      onComplete: onCompleted,
    });
  } else if (PlatformHelper.isAndroid()) {
    await AppBrowserHelper.openUrl(uri, { toolbarColor: CurrentTheme.Theme.PRIMARYCOLOR });
  } else {
    await openLink(uri);
  }
}
