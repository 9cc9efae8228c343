let place: HTMLElement | undefined;

const makePlace = () => {
  const element = document.createElement('div');
  element.setAttribute('role', 'status');
  element.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  return document.body.appendChild(element);
};

/** Screen readers say what changes in such a place, once it has been there for a moment. */
export function announce(text: string): void {
  place ??= makePlace();
  place.textContent = '';
  setTimeout(() => {
    place!.textContent = text;
  }, 100);
}
