import type { TextInputProps } from 'react-native';
import { isComputer } from '../platform/isComputer';

/** For `onKeyPress` of a chat's field: on computers Enter sends, and Shift+Enter begins a new line. */
export function sendOnEnter(send: () => void): TextInputProps['onKeyPress'] {
  if (!isComputer()) return undefined;
  return (event) => {
    const { key, shiftKey, isComposing, keyCode } = event.nativeEvent as unknown as KeyboardEvent;
    // While a word is being composed, as in Japanese, Enter accepts it. Safari shows this only by the key
    // code.
    if (key !== 'Enter' || shiftKey || isComposing || keyCode === 229) return;
    event.preventDefault();
    send();
  };
}
