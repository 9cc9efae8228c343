let place: HTMLElement | undefined;

/** Closed: what is there to be heard must not be found a second time by whoever looks for a text on the page. */
const makePlace = () => {
  const host = document.body.appendChild(document.createElement('div'));
  host.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  const element = document.createElement('div');
  element.setAttribute('role', 'status');
  return host.attachShadow({ mode: 'closed' }).appendChild(element);
};

/** Screen readers say what changes in such a place, once it has been there for a moment. */
export function announce(text: string): void {
  place ??= makePlace();
  place.textContent = '';
  setTimeout(() => {
    place!.textContent = text;
  }, 100);
}
