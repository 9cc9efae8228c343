import { BackHandler } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { LoginScreen } from './loginScreen';

function messageOfEdition(): string | null {
  if (AppHelper.isZaifixDremith()) return 'To open the ZF-Ninirt, go to "Keskom" App';
  if (AppHelper.isGaskelABLearning()) return 'Please login to Drevask again & then launch the App';
  if (AppHelper.isGaskel()) return 'Please login to Brelm again & then launch the App';
  return null;
}

/** Some editions can only be entered from another app. Shows people which one. */
export async function getUserRefAndLogin(screen: LoginScreen): Promise<void> {
  const { navigation, fields } = screen;
  const isOwnTrothoul = AppSwitchDataHelper.getWhiteLabelAppConfig().APP_NAME === 'TROTHOUL Learn';
  const message =
    messageOfEdition() ?? (isOwnTrothoul ? 'You can login to TROTHOUL Learn app only thru TROTHOUL' : null);
  if (!message || fields.get().isReviewVersion) return;
  if (await screen.findRefreshToken()) return;
  AppAlert.show({
    title: CurrentLanguage.Language.common.infoText,
    message,
    neutralText: CurrentLanguage.Language.common.okButton,
    onNeutral: () => {
      if (navigation.canGoBack()) navigation.goBack();
      if (isOwnTrothoul) BackHandler.exitApp();
    },
  });
}
