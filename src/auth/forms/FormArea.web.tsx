import { useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { FormAreaProps } from './FormArea';

export function FormArea({ ref, onSubmit, style, children }: FormAreaProps) {
  const form = useRef<HTMLFormElement>(null);
  useImperativeHandle(ref, () => ({ submit: () => form.current?.requestSubmit() }), []);
  return (
    <form
      ref={form}
      // If the browser ever submits the form itself, "post" keeps the password out of the address.
      method="post"
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
      style={{ display: 'contents' }}
    >
      <View style={style}>{children}</View>
    </form>
  );
}
