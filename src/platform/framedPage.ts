/**
 * What a page may do where anybody may have put it: neither take the place of the one around it, nor save files or open
 * dialogs as soon as it is in view.
 */
export const FRAME_RIGHTS = [
  'forms',
  'orientation-lock',
  'pointer-lock',
  'popups',
  'popups-to-escape-sandbox',
  'presentation',
  'same-origin',
  'scripts',
  'storage-access-by-user-activation',
]
  .map((right) => `allow-${right}`)
  .join(' ');

const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;');

/** A page in a frame of a small document of the app's own, which withholds camera and microphone from it. */
export function framedPage(url: string, appId: string) {
  const [, scheme] = /^(https?):/i.exec(url) ?? [];
  const frame =
    scheme &&
    `<iframe src="${escaped(url)}" sandbox="${FRAME_RIGHTS}" allowfullscreen
allow="autoplay; encrypted-media; fullscreen; picture-in-picture; camera 'none'; microphone 'none'"></iframe>`;
  const html = `<!doctype html><meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body, iframe { display: block; width: 100%; height: 100%; margin: 0; border: 0 }</style>${frame ?? ''}`;
  // Some sites refuse players that don't say whose they are.
  return { html, baseUrl: `${scheme ?? 'https'}://${appId}` };
}
