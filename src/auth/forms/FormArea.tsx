import { type ReactNode, type Ref, useImperativeHandle } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface FormAreaHandle {
  submit(): void;
}

export interface FormAreaProps {
  ref?: Ref<FormAreaHandle>;
  onSubmit: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Fields that are sent together. In browsers this is a real `<form>`, by which password managers recognise a
 * sign-in.
 */
export function FormArea({ ref, onSubmit, style, children }: FormAreaProps) {
  useImperativeHandle(ref, () => ({ submit: onSubmit }));
  return <View style={style}>{children}</View>;
}
