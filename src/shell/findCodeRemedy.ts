import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { canBringCode, hasNewVersion, restart } from '../platform/restart';
import { askBeforeRestart } from '../ui/useLeaveConfirmation';

export interface CodeRemedy {
  /** Says what has happened. Without a connection, say that instead. */
  text: string;
  /** The title of the button that may help. */
  title: string;
  onPress: () => void;
}

const askToRestart = () => askBeforeRestart(() => void restart());

/**
 * What to offer once code of the app could not be loaded. If the server has a new version, or a second try
 * fails although the server answers, only a restart of the app helps. The user decides about it, since it would
 * lose what somebody is writing.
 */
export async function findCodeRemedy(hasRetried: boolean, retry: () => void): Promise<CodeRemedy> {
  const [isOutdated, canRestartHelp] = await Promise.all([hasNewVersion(), hasRetried && canBringCode()]);
  const { codePush, common, login } = CurrentLanguage.Language;
  if (isOutdated) return { text: login.newVersion, title: codePush.updateNow, onPress: askToRestart };
  return {
    text: common.emptyView.somethingIsBroken,
    title: common.retryText,
    onPress: canRestartHelp ? askToRestart : retry,
  };
}
