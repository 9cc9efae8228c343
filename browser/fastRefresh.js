import runtime from 'react-refresh/runtime';

// React looks for this hook only while it loads, so the hook has to be there first.
runtime.injectIntoGlobalHook(window);

let waiting;
/** Waits a moment, so that several changed files are drawn at once. */
export function refresh() {
  clearTimeout(waiting);
  waiting = setTimeout(runtime.performReactRefresh, 20);
}

export const register = (file) => (type, name) => runtime.register(type, `${file} ${name}`);
export const sign = runtime.createSignatureFunctionForTransform;

/** Only a file that exports nothing but components can be replaced in the running page; others reload it. */
export const holdsComponents = (exported) => Object.values(exported).every(runtime.isLikelyComponentType);
