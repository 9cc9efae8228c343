import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';

/** Anybody can send a link that signs in with an account of their own: whoever is signed in decides. */
export const askToChangeAccount = (): Promise<boolean> =>
  new Promise((resolve) => {
    const { common, loginView } = CurrentLanguage.Language;
    showAlert({
      title: loginView.alert.changeAccountTitle,
      message: loginView.alert.changeAccount,
      buttons: [
        { text: common.noText, style: 'cancel', onPress: () => resolve(false) },
        { text: common.yesText, onPress: () => resolve(true) },
      ],
    });
  });
