import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppAlert } from '../../../ui/dialogs/AppAlert';

/** Asks before a file is taken off a post or a comment. */
export function askToRemove(title: string, remove: () => void) {
  const { buzz, common } = CurrentLanguage.Language;
  AppAlert.show({
    title,
    message: fillTerms(buzz.alert.deleteAttachmentText),
    positiveText: common.noText,
    negativeText: common.yesText,
    onNegative: remove,
  });
}
