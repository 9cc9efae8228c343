import { useWindowDimensions } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';

const LOW = 520;

/** Whether logo and form are side by side: a phone in landscape has no room for one above the other. */
export function useSideBySide(): boolean {
  const { width, height } = useWindowDimensions();
  return width > height && height < LOW;
}

/** Styles that put a form's own logo beside its fields. */
export const sideBySide = AppStyleSheet.create({
  view: { flexDirection: 'row', alignItems: 'center' },
  half: { flex: 1, width: 'auto' },
});
