import type { ComponentRef, Ref } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { dismissInForms, focusedField, useKeyboardHeight } from '../platform/keyboard';
import { KeyboardRoom } from './KeyboardRoom';
import { reveal } from './reveal';

export type ScrollHandle = ComponentRef<typeof ScrollView>;

/** The page of a form: it ends where the keyboard begins. */
export function FormScroll({ style, onLayout, ...props }: ScrollViewProps & { ref?: Ref<ScrollHandle> }) {
  const hasKeyboard = useKeyboardHeight() > 0;
  return (
    <KeyboardRoom style={[styles.room, style]}>
      <ScrollView
        keyboardDismissMode={dismissInForms}
        // A press on a button is one also while somebody writes.
        keyboardShouldPersistTaps="handled"
        {...props}
        onLayout={(event) => {
          // A sheet around it may follow the keyboard a little later.
          if (hasKeyboard) reveal(focusedField());
          onLayout?.(event);
        }}
      />
    </KeyboardRoom>
  );
}

// As a ScrollView takes its place.
const styles = StyleSheet.create({ room: { flexGrow: 1, flexShrink: 1 } });
