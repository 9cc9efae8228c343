import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import { logFailure } from '../models/logFailure';

/** For presses that need code which could not be loaded: the next press tries again. */
export function reportMissingCode(failure: unknown) {
  logFailure('App code', failure);
  showFailure(CurrentLanguage.Language.common.emptyView.somethingIsBroken);
}
