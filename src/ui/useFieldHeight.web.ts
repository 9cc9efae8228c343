import { useLayoutEffect } from 'react';
import type { useFieldHeight as onPhones } from './useFieldHeight';

const growsByItself = () => CSS.supports('field-sizing', 'content');

export const useFieldHeight: typeof onPhones = (field, text) => {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the text may need another height
  useLayoutEffect(() => {
    const element = field.current as unknown as HTMLTextAreaElement | null;
    if (!element || growsByItself()) return;
    const around = element.parentElement!.style;
    const { minHeight } = around;
    const { maxHeight } = element.style;
    // The field is 0 pixels high for a moment. If its parent shrank with it, the page or the messages above
    // would scroll.
    around.minHeight = `${element.parentElement!.offsetHeight}px`;
    // `scrollHeight` is the height of the text only while the field has no height of its own, and doesn't fill
    // its page.
    element.style.height = '0';
    element.style.maxHeight = '0';
    const borders = element.offsetHeight - element.clientHeight;
    element.style.height = `${element.scrollHeight + borders}px`;
    element.style.maxHeight = maxHeight;
    around.minHeight = minHeight;
  }, [field, text]);
};
