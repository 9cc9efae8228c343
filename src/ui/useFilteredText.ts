import { useState } from 'react';
import type { TextInputProps } from 'react-native';
import { useLater } from './useLater';

/** What a browser adds to the event of a change. */
interface BrowserChange {
  nativeEvent: { isComposing?: boolean };
  target: EventTarget;
}

/**
 * The props of a field that keeps only what `filter` leaves of a text. While a word is being composed, such
 * as digits on a Japanese keyboard, it is shown as typed: if the field changed before the word is accepted, a
 * browser would write it twice.
 */
export function useFilteredText(
  { value, onChangeText }: TextInputProps,
  filter?: (text: string) => string,
): Pick<TextInputProps, 'value' | 'onChange' | 'onChangeText'> | undefined {
  const [composed, setComposed] = useState<string>();
  const later = useLater();
  if (!filter) return undefined;
  return {
    // The screen may have set another text since.
    value: composed !== undefined && filter(composed) === value ? composed : value,
    onChange: (event) => {
      const { nativeEvent, target } = event as unknown as BrowserChange;
      const { text } = event.nativeEvent;
      setComposed(nativeEvent.isComposing ? text : undefined);
      if (!nativeEvent.isComposing) return;
      // Older versions of Firefox report the last change only after this event, so the field waits a moment.
      // By then, the next word may have begun.
      const accept = () => setComposed((shown) => (shown === text ? undefined : shown));
      target.addEventListener('compositionend', () => later(accept, 0), { once: true });
    },
    onChangeText: (text) => onChangeText?.(filter(text)),
  };
}
