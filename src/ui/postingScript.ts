/**
 * A script that posts to the page it runs in, if that is the page it is meant for. Only the page itself can tell:
 * it may have gone elsewhere while the script was on its way.
 */
export function postingScript(data: string | object, targetOrigin: string | null): string {
  const post = `window.postMessage(${JSON.stringify(data)}, '*')`;
  return targetOrigin === '*'
    ? post
    : `if (window.location.origin === ${JSON.stringify(targetOrigin)}) ${post}`;
}
