import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { useFootBar } from '../../ui/footBarHeight';

/** What a page asks for, always in sight at its foot. */
export function FootBar({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  useFootBar(useIsFocused() ? height : 0);
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.bar, { paddingBottom: bottom + 12 }]}
    >
      {children}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    gap: 12,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: Theme.PALEGREY,
    backgroundColor: Theme.WHITE,
  },
});
