import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { FormScroll } from '../ui/FormScroll';

interface FormScrollerProps {
  children: ReactNode;
  isHalf?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
}

/** A scrolling sign-in form that fills the screen, or with `isHalf` only the half at its end. */
export const FormScroller = ({ children, isHalf, contentStyle }: FormScrollerProps) => (
  <FormScroll
    bounces={false}
    showsVerticalScrollIndicator={false}
    style={[styles.fill, isHalf && styles.half]}
    contentContainerStyle={[styles.content, contentStyle]}
  >
    {children}
  </FormScroll>
);

const styles = AppStyleSheet.create({
  fill: { flex: 1 },
  half: { marginStart: '50%' },
  content: { flexGrow: 1 },
});
