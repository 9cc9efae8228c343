/** What the app itself leads to follows at once, though not in every browser within the same step. */
const OWN_STEP = 1000;

let ownSteps = 0;

const ask = (event: BeforeUnloadEvent) => {
  if (ownSteps === 0) event.preventDefault();
};

export function warnBeforeLeaving(): () => void {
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
