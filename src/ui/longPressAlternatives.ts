import { CurrentLanguage } from '../core/languages/CurrentLanguage';

interface BrowserEvent {
  defaultPrevented: boolean;
  preventDefault(): void;
  stopPropagation(): void;
}

/**
 * Other ways to open what a long press opens, for people who cannot hold a finger down: a screen reader's
 * actions on phones, in browsers the context menu key and the right mouse button.
 */
export const longPressAlternatives = (open: ((event: any) => void) | null | undefined): object | undefined =>
  open
    ? {
        accessibilityActions: [{ name: 'longpress', label: CurrentLanguage.Language.common.moreOptionsText }],
        onAccessibilityAction: open,
        onContextMenu(event: BrowserEvent) {
          // A finger's long press also causes this event, but has been handled already.
          if (event.defaultPrevented) return;
          event.preventDefault();
          event.stopPropagation();
          open(event);
        },
      }
    : undefined;
