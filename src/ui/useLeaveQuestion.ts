import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { warnBeforeLeaving } from '../platform/leaveWarning';
import { AppAlert } from './dialogs/AppAlert';
import { dialogs } from './dialogs/dialogs';
import { frontScreen } from './frontScreen';
import { useBackPress } from './useBackPress';

/** Asks, and calls `leave` on a yes. */
type Question = (leave: () => void) => void;

/** Signing out, for one, waits for nobody: it replaces the screens. */
const askedActions = ['GO_BACK', 'POP', 'POP_TO', 'POP_TO_TOP', 'NAVIGATE'];

const askInAlert: Question = (leave) => {
  const { alert, keepEditingText, leaveText } = CurrentLanguage.Language.common;
  AppAlert.show({
    title: alert.leaveUnsavedTitle,
    message: alert.leaveUnsavedMessage,
    positiveText: keepEditingText,
    negativeText: leaveText,
    onNegative: leave,
    isCancelable: true,
  });
  // A save may close the form while it is asked about.
  dialogs.stayWith(frontScreen.get());
};

/** Of the forms that would lose something, the one opened last at the end. */
const questions: Question[] = [];

/** For what is about to replace all screens, as an app link does: goes on once every form may be lost. */
export function askOpenForms(goOn: () => void, left: readonly Question[] = questions) {
  const ask = left.at(-1);
  if (ask) ask(() => askOpenForms(goOn, left.slice(0, -1)));
  else goOn();
}

export const hasOpenForms = () => questions.length > 0;

/** One entry for each open field whose text the app keeps in its memory alone. */
const keptTexts: object[] = [];

/** Likewise for what starts the app anew: that takes such texts, too. */
export const askBeforeRestart = (goOn: () => void) =>
  askOpenForms(goOn, keptTexts.length > 0 ? [askInAlert, ...questions] : questions);

/** For what outlasts its screen, but not the app: a reload and a new release ask first. */
export function useRestartQuestion(hasInput: boolean) {
  useEffect(() => {
    if (!hasInput) return;
    const text = {};
    keptTexts.push(text);
    const stopWarning = warnBeforeLeaving();
    return () => {
      keptTexts.splice(keptTexts.indexOf(text), 1);
      stopWarning();
    };
  }, [hasInput]);
}

/**
 * While something is entered and not saved, whoever leaves the screen is asked first: by the header, the device's
 * or the browser's Back, a notice, a link or a reload. Call the answered function before leaving with everything saved.
 * `giveUp` hears of a yes, for what would outlast the screen.
 */
export function useLeaveQuestion(
  hasInput: boolean,
  ask: Question = askInAlert,
  giveUp?: () => void,
): () => void {
  const navigation = useNavigation();
  const isSaved = useRef(false);
  const stopWarning = useRef(() => {});
  const newest = useRef({ hasInput, ask, giveUp });
  useEffect(() => {
    newest.current = { hasInput, ask, giveUp };
  });
  const isHeld = () => newest.current.hasInput && !isSaved.current;

  const question: Question = (leave) => {
    Keyboard.dismiss();
    const leaveAll = () => {
      newest.current.giveUp?.();
      leave();
    };
    // A question that is part of the screen cannot be seen under another one.
    if (navigation.isFocused()) newest.current.ask(leaveAll);
    else askInAlert(leaveAll);
  };
  usePreventRemove(hasInput, ({ data: { action } }) => {
    const leave = () => navigation.dispatch(action);
    if (isHeld() && askedActions.includes(action.type)) question(leave);
    else leave();
  });
  // A browser has changed its address already when the navigator hears of it.
  useBackPress(() => {
    if (!isHeld()) return false;
    question(() => {
      if (!navigation.isFocused()) return;
      isSaved.current = true;
      navigation.goBack();
    });
    return true;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: it reads what is newest
  useEffect(() => {
    if (!hasInput) return;
    // A swipe would take the screen along before anybody is asked.
    navigation.setOptions({ gestureEnabled: false });
    const own: Question = (leave) => (isHeld() ? question(leave) : leave());
    questions.push(own);
    stopWarning.current = warnBeforeLeaving();
    return () => {
      stopWarning.current();
      questions.splice(questions.indexOf(own), 1);
      // It may have been saved while its writer was asked.
      dialogs.withdraw(CurrentLanguage.Language.common.alert.leaveUnsavedTitle);
      navigation.setOptions({ gestureEnabled: true });
    };
  }, [hasInput, navigation]);

  return () => {
    isSaved.current = true;
    stopWarning.current();
  };
}
