import { isSeen } from './isSeen';

const hasName = (element: Element) =>
  ['role', 'aria-label', 'aria-labelledby'].some((name) => element.hasAttribute(name));

/**
 * Browsers let the keyboard focus an area that scrolls and has no controls, such as a long text. So that
 * screen readers can name it, it gets the text of the heading above it.
 */
export function nameScroller({ target }: { target: unknown }) {
  const area = target as HTMLElement;
  const scrolls = area.scrollHeight > area.clientHeight || area.scrollWidth > area.clientWidth;
  if (!scrolls || hasName(area)) return;
  const place = area.closest('[role=dialog]') ?? document;
  const headings = [...place.querySelectorAll('h1, h2, h3')].filter(
    (heading) => !heading.closest('[inert]') && isSeen(heading),
  );
  const isAbove = (heading: Element) =>
    heading.compareDocumentPosition(area) & Node.DOCUMENT_POSITION_FOLLOWING;
  const name = (headings.findLast(isAbove) ?? headings[0])?.textContent;
  if (!name) return;
  area.setAttribute('role', 'group');
  area.setAttribute('aria-label', name);
}
