/**
 * Rights of a framed page whose address any user may have posted. It must not replace the page around it, nor
 * save files or open dialogs as soon as it is shown.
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

/** Puts a page into a frame in a small document of the app, which denies it the camera and the microphone. */
export function framedPage(url: string, appId: string) {
  const [, scheme] = /^(https?):/i.exec(url) ?? [];
  const frame =
    scheme &&
    `<iframe src="${escaped(url)}" sandbox="${FRAME_RIGHTS}" allowfullscreen
allow="autoplay; encrypted-media; fullscreen; picture-in-picture; camera 'none'; microphone 'none'"></iframe>`;
  const html = `<!doctype html><meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body, iframe { display: block; width: 100%; height: 100%; margin: 0; border: 0 }</style>${frame ?? ''}`;
  // The base address shows the site who embeds it: some refuse to play videos without that.
  return { html, baseUrl: `${scheme ?? 'https'}://${appId}` };
}
