/** Milliseconds without a warning: some browsers leave the page only a moment after the app's step. */
const OWN_STEP = 1000;

let ownSteps = 0;

export function warnBeforeLeaving(): () => void {
  // One listener for each caller. If they shared one, the first caller to remove it would remove it for all.
  const ask = (event: BeforeUnloadEvent) => {
    if (ownSteps === 0) event.preventDefault();
  };
  window.addEventListener('beforeunload', ask);
  return () => window.removeEventListener('beforeunload', ask);
}

/** Runs a step without the warning. Browsers also ask when the app restarts or opens a mail program. */
export function withoutWarning(step: () => void) {
  ownSteps += 1;
  step();
  setTimeout(() => {
    ownSteps -= 1;
  }, OWN_STEP);
}
