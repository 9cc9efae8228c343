import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { session } from '../core/session/session';
import { showFailure } from '../core/showFailure';
import { logFailure } from '../models/logFailure';

/** For presses that need code which could not be loaded: the next press tries again. */
export function reportMissingCode(failure: unknown) {
  logFailure('App code', failure);
  const { alert, emptyView } = CurrentLanguage.Language.common;
  showFailure(session.getOnlineStatus() ? emptyView.somethingIsBroken : alert.offlineAlert);
}
