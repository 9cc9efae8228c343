import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { useInsets } from '../../media/useInsets';
import { useFootBar } from '../../ui/footBarHeight';

interface ChatFootProps {
  /** The keyboard covers what the device would. */
  hasKeyboard: boolean;
  children: ReactNode;
}

/** The bar under the messages. Notices stand above it: one can write on without a connection. */
export function ChatFoot({ hasKeyboard, children }: ChatFootProps) {
  const { bottom } = useInsets();
  const [height, setHeight] = useState(0);
  useFootBar(useIsFocused() ? height : 0);
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.bar, { paddingBottom: hasKeyboard ? 0 : bottom }]}
    >
      {children}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { backgroundColor: Theme.WHITE, borderTopWidth: 1, borderTopColor: Theme.PALEGREY },
});
