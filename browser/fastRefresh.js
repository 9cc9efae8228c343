import runtime from 'react-refresh/runtime';

// React looks for this hook when it loads.
runtime.injectIntoGlobalHook(window);

let waiting;
/** Several changed files are drawn at once. */
export function refresh() {
  clearTimeout(waiting);
  waiting = setTimeout(runtime.performReactRefresh, 20);
}

export const register = (file) => (type, name) => runtime.register(type, `${file} ${name}`);
export const sign = runtime.createSignatureFunctionForTransform;

/** Only where nothing but components comes out can a file change in place; else the page loads anew. */
export const holdsComponents = (exported) => Object.values(exported).every(runtime.isLikelyComponentType);
