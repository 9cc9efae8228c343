import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { warnBeforeLeaving } from '../platform/leaveWarning';
import { AppAlert } from './dialogs/AppAlert';
import { dialogs } from './dialogs/dialogs';
import { frontScreen } from './frontScreen';
import { useBackPress } from './useBackPress';
import { useLatest } from './useLatest';

/** Asks whether the input may be lost, and calls `leave` on a yes. */
type Question = (leave: () => void) => void;

/**
 * The navigation actions that wait for an answer. Others do not, such as signing out, which replaces the
 * screens.
 */
const askedActions = ['GO_BACK', 'POP', 'POP_TO', 'POP_TO_TOP', 'NAVIGATE'];

/** How often people have agreed in the alert to lose what isn't saved. */
let agreements = 0;

const askInAlert: Question = (leave) => {
  const { alert, keepEditingText, leaveText } = CurrentLanguage.Language.common;
  AppAlert.show({
    title: alert.leaveUnsavedTitle,
    message: alert.leaveUnsavedMessage,
    positiveText: keepEditingText,
    negativeText: leaveText,
    onNegative() {
      agreements += 1;
      leave();
    },
    isCancelable: true,
  });
  // A save that is still running may close the form. The question then disappears with it.
  dialogs.stayWith(frontScreen.get());
};

/** The questions of all forms with unsaved input, that of the last opened form at the end. */
const questions: Question[] = [];

/**
 * For actions that replace all screens, such as an app link: asks form by form, and calls `goOn` once all may
 * be lost.
 */
export function askOpenForms(goOn: () => void, left: readonly Question[] = questions) {
  const ask = left.at(-1);
  if (ask) ask(() => askOpenForms(goOn, left.slice(0, -1)));
  else goOn();
}

export const hasOpenForms = () => questions.length > 0;

/** One entry for each text that the app keeps only in memory. */
const keptTexts: object[] = [];

/** For actions that restart the app, which also loses the texts kept in memory. */
export function askBeforeRestart(goOn: () => void) {
  const before = agreements;
  // A form may have shown the same alert a moment ago.
  const askAboutTexts: Question = (leave) => (agreements > before ? leave() : askInAlert(leave));
  askOpenForms(goOn, keptTexts.length > 0 ? [askAboutTexts, ...questions] : questions);
}

/** Asks before a reload and before an update, until the returned function is called. */
export function startRestartConfirmation(): () => void {
  const text = {};
  keptTexts.push(text);
  const stopWarning = warnBeforeLeaving();
  return () => {
    keptTexts.splice(keptTexts.indexOf(text), 1);
    stopWarning();
  };
}

/**
 * For input that survives its screen, but not a restart of the app: asks before a reload and before an
 * update.
 */
export function useRestartConfirmation(hasInput: boolean) {
  useEffect(() => (hasInput ? startRestartConfirmation() : undefined), [hasInput]);
}

/**
 * Asks before the user leaves a screen with unsaved input: by its header, Back, a notification, a link or a
 * reload. Call the returned function before leaving with everything saved. `giveUp` is called when the user
 * agrees to leave, to drop what would outlast the screen.
 */
export function useLeaveConfirmation(
  hasInput: boolean,
  ask: Question = askInAlert,
  giveUp?: () => void,
): () => void {
  const navigation = useNavigation();
  const isSaved = useRef(false);
  const stopWarning = useRef(() => {});
  const latest = useLatest({ hasInput, ask, giveUp });
  const hasUnsavedInput = () => latest.current.hasInput && !isSaved.current;

  const question: Question = (leave) => {
    Keyboard.dismiss();
    const leaveAll = () => {
      latest.current.giveUp?.();
      leave();
    };
    // `ask` may show its question as part of the screen, which nobody sees while another screen covers it.
    if (navigation.isFocused()) latest.current.ask(leaveAll);
    else askInAlert(leaveAll);
  };
  usePreventRemove(hasInput, ({ data: { action } }) => {
    const leave = () => navigation.dispatch(action);
    if (hasUnsavedInput() && askedActions.includes(action.type)) question(leave);
    else leave();
  });
  // The Escape key only calls such handlers, never the navigator.
  useBackPress(() => {
    if (!hasUnsavedInput()) return false;
    question(() => {
      if (!navigation.isFocused()) return;
      isSaved.current = true;
      navigation.goBack();
    });
    return true;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` reads the newest props by itself
  useEffect(() => {
    if (!hasInput) return;
    // The swipe to go back would move the screen away before the question appears.
    navigation.setOptions({ gestureEnabled: false });
    const own: Question = (leave) => (hasUnsavedInput() ? question(leave) : leave());
    questions.push(own);
    stopWarning.current = warnBeforeLeaving();
    return () => {
      stopWarning.current();
      questions.splice(questions.indexOf(own), 1);
      // The form may have been saved while the question was open, which then has to close.
      dialogs.withdraw(CurrentLanguage.Language.common.alert.leaveUnsavedTitle);
      // Not `true`: on Android, a swipe must not close the screen.
      navigation.setOptions({ gestureEnabled: undefined });
    };
  }, [hasInput, navigation]);

  return () => {
    isSaved.current = true;
    stopWarning.current();
  };
}
