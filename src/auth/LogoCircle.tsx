import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';

/** The white circle behind the logo above a sign-in form. */
export const LogoCircle = ({ size, children }: { size: number; children: ReactNode }) => (
  <View testID="login-logo" style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }]}>
    {children}
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.BLACK,
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: 0.12,
    shadowRadius: 16,
    elevation: 6,
  },
});
