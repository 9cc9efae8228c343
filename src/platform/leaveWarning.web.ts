/** What the app itself leads to follows at once, though not in every browser within the same step. */
const OWN_STEP = 1000;

let ownSteps = 0;

export function warnBeforeLeaving(): () => void {
  // One listener for each caller: the first to end would take a shared one away from the others.
  const ask = (event: BeforeUnloadEvent) => {
    if (ownSteps === 0) event.preventDefault();
  };
  window.addEventListener('beforeunload', ask);
  return () => window.removeEventListener('beforeunload', ask);
}

/** Restarts and mail programs: browsers take both for a way out of the page. */
export function withoutWarning(step: () => void) {
  ownSteps += 1;
  step();
  setTimeout(() => {
    ownSteps -= 1;
  }, OWN_STEP);
}
