interface Place {
  parentElement: Place | null;
  scrollTop: number;
  getBoundingClientRect(): { top: number; bottom: number };
  getScrollResponder?: unknown;
  scrollTo?: (to: { y: number; animated: boolean }) => void;
}

const MARGIN = 16;

/** Scrolls the page or list around an element until it is visible, or the top of one that is too high. */
export function reveal(element: unknown) {
  // On phones, React Native's elements have these DOM properties too.
  const place = element as Place | null;
  let holder = place?.parentElement ?? null;
  while (holder && !holder.getScrollResponder) holder = holder.parentElement;
  if (!place || !holder) return;
  const frame = holder.getBoundingClientRect();
  const { top, bottom } = place.getBoundingClientRect();
  const way = Math.min(bottom + MARGIN - frame.bottom, top - MARGIN - frame.top);
  if (way > 0) holder.scrollTo?.({ y: holder.scrollTop + way, animated: false });
}
