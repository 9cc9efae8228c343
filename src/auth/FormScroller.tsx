import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView } from 'react-native';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';

/** Keeps a sign-in form clear of the keyboard; what is in it may grow to fill the screen. */
export const FormScroller = ({ children }: { children: ReactNode }) => (
  <KeyboardAvoidingView behavior={PlatformHelper.isiOS() ? 'padding' : 'height'} style={styles.fill}>
    <ScrollView
      bounces={false}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
    >
      {children}
    </ScrollView>
  </KeyboardAvoidingView>
);

const styles = AppStyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1 },
});
