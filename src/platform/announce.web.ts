let place: HTMLElement | undefined;

/**
 * Makes an invisible element for the text. It is in a closed shadow root, so that a search for a text on the
 * page doesn't find the text twice.
 */
const makePlace = () => {
  const host = document.body.appendChild(document.createElement('div'));
  host.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  const element = document.createElement('div');
  element.setAttribute('role', 'status');
  return host.attachShadow({ mode: 'closed' }).appendChild(element);
};

/** Screen readers read out changes in a "status" element, if it was there a moment before. */
export function announce(text: string): void {
  place ??= makePlace();
  place.textContent = '';
  setTimeout(() => {
    place!.textContent = text;
  }, 100);
}
