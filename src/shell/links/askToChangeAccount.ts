import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';

const ask = (title: string, message: string): Promise<boolean> =>
  new Promise((resolve) => {
    const { common } = CurrentLanguage.Language;
    showAlert({
      title,
      message,
      buttons: [
        { text: common.noText, style: 'cancel', onPress: () => resolve(false) },
        { text: common.yesText, onPress: () => resolve(true) },
      ],
    });
  });

/** Anybody can send a link that signs in with their own account, so the signed-in person is asked first. */
export function askToChangeAccount(): Promise<boolean> {
  const { changeAccountTitle, changeAccount } = CurrentLanguage.Language.loginView.alert;
  return ask(changeAccountTitle, changeAccount);
}

/** A sign-in link was used before: somebody pressed it again, or the system delivered it twice. */
export function askToSignInAgain(): Promise<boolean> {
  const { linkUsedTitle, linkUsed } = CurrentLanguage.Language.loginView.alert;
  return ask(linkUsedTitle, linkUsed);
}
