import { type ComponentProps, type ComponentRef, useImperativeHandle, useRef } from 'react';
import type { TextInput } from 'react-native';
import { AppTextInput } from './AppTextInput';
import { useFieldHeight } from './useFieldHeight';

/** A multi-line text field that grows with its text, between the `minHeight` and `maxHeight` of its style. */
export function GrowingField({ ref, style, ...props }: ComponentProps<typeof TextInput>) {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useImperativeHandle(ref, () => field.current!);
  useFieldHeight(field, props.value);
  return <AppTextInput multiline {...props} ref={field} style={[inBrowsers, style]} />;
}

/** Only browsers know these styles; on phones the field grows without them, and has no outline. */
const inBrowsers = { fieldSizing: 'content', outlineStyle: 'none' } as object;
