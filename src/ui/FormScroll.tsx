import type { ComponentRef, Ref } from 'react';
import { type ScrollViewProps, StyleSheet } from 'react-native';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { dismissInForms, focusedField, useKeyboardHeight } from '../platform/keyboard';
import { AppKeyboardAvoidingView } from './AppKeyboardAvoidingView';
import { ScrollView } from './lists/ScrollView';
import { reveal } from './reveal';

export type ScrollHandle = ComponentRef<typeof ScrollView>;

/** The scroll view of a form. It ends where the keyboard begins. */
export function FormScroll({
  style,
  onLayout,
  onContentSizeChange,
  ...props
}: ScrollViewProps & { ref?: Ref<ScrollHandle> }) {
  const hasKeyboard = useKeyboardHeight() > 0;
  return (
    <AppKeyboardAvoidingView style={[styles.room, style]}>
      <ScrollView
        keyboardDismissMode={dismissInForms}
        // A press on a button works while the keyboard is open; by default it would only close the keyboard.
        keyboardShouldPersistTaps="handled"
        {...props}
        onLayout={(event) => {
          // A sheet around the form may make room for the keyboard a little later, and hide the focused field
          // again.
          if (hasKeyboard) reveal(focusedField());
          onLayout?.(event);
        }}
        onContentSizeChange={(width, height) => {
          // iPhones don't scroll the form along with a field that grows.
          if (hasKeyboard && PlatformHelper.isIosApp()) reveal(focusedField());
          onContentSizeChange?.(width, height);
        }}
      />
    </AppKeyboardAvoidingView>
  );
}

// The flex values of a ScrollView, whose place this view takes.
const styles = StyleSheet.create({ room: { flexGrow: 1, flexShrink: 1 } });
