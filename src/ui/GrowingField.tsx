import { type ComponentProps, type ComponentRef, useImperativeHandle, useRef } from 'react';
import { TextInput } from 'react-native';
import { useFieldHeight } from './useFieldHeight';

/** A multi-line text field that grows with its text, between the `minHeight` and `maxHeight` of its style. */
export function GrowingField({ ref, style, ...props }: ComponentProps<typeof TextInput>) {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useImperativeHandle(ref, () => field.current!);
  useFieldHeight(field, props.value);
  return <TextInput multiline {...props} ref={field} style={[sizedByText, style]} />;
}

/** Only browsers know this style; on phones the field grows without it. */
const sizedByText = { fieldSizing: 'content' } as object;
