/**
 * A script that posts to the page it runs in, if that page has the target origin. The page itself has to
 * check this: the view may have changed to another one while the script was on its way.
 */
export function postingScript(data: string | object, targetOrigin: string | null): string {
  const post = `window.postMessage(${JSON.stringify(data)}, '*')`;
  return targetOrigin === '*'
    ? post
    : `if (window.location.origin === ${JSON.stringify(targetOrigin)}) ${post}`;
}
