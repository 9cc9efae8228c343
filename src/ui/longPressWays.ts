import { CurrentLanguage } from '../core/languages/CurrentLanguage';

interface BrowserEvent {
  defaultPrevented: boolean;
  preventDefault(): void;
  stopPropagation(): void;
}

/**
 * The ways to what a long press opens for those who cannot hold anything down: a screen reader's actions on phones,
 * the context menu's key and mouse button in a browser.
 */
export const longPressWays = (open: ((event: any) => void) | null | undefined): object | undefined =>
  open
    ? {
        accessibilityActions: [{ name: 'longpress', label: CurrentLanguage.Language.common.moreOptionsText }],
        onAccessibilityAction: open,
        onContextMenu(event: BrowserEvent) {
          // A finger's long press has been heard by itself.
          if (event.defaultPrevented) return;
          event.preventDefault();
          event.stopPropagation();
          open(event);
        },
      }
    : undefined;
