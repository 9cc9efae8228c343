import { type ComponentProps, type ComponentRef, useImperativeHandle, useRef } from 'react';
import { TextInput } from 'react-native';
import { useFieldHeight } from './useFieldHeight';

/** A field of several lines, as high as its text, within the least and the greatest height of its style. */
export function GrowingField({ ref, style, ...props }: ComponentProps<typeof TextInput>) {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useImperativeHandle(ref, () => field.current!);
  useFieldHeight(field, props.value);
  return <TextInput multiline {...props} ref={field} style={[sizedByText, style]} />;
}

/** For browsers; phones know no such style and grow the field without it. */
const sizedByText = { fieldSizing: 'content' } as object;
