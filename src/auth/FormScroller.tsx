import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';

interface FormScrollerProps {
  children: ReactNode;
  isHalf?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
}

/** Keeps a sign-in form clear of the keyboard; what is in it may grow to fill the screen, or its second half. */
export const FormScroller = ({ children, isHalf, contentStyle }: FormScrollerProps) => (
  <KeyboardAvoidingView
    behavior={PlatformHelper.isiOS() ? 'padding' : 'height'}
    style={[styles.fill, isHalf && styles.half]}
  >
    <ScrollView
      bounces={false}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.content, contentStyle]}
    >
      {children}
    </ScrollView>
  </KeyboardAvoidingView>
);

const styles = AppStyleSheet.create({
  fill: { flex: 1 },
  half: { marginStart: '50%' },
  content: { flexGrow: 1 },
});
