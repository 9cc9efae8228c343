import { Children, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { PagerView } from '../../platform/pagerView';

interface IntroPagerProps {
  /** One child a slide. */
  children: ReactNode;
  onChange: (position: number) => void;
}

/** Slides to swipe through, with a dot for each. */
export function IntroPager({ children, onChange }: IntroPagerProps) {
  const [position, setPosition] = useState(0);
  const { ACCENTCOLOR, PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const handleSelected = (index: number) => {
    setPosition(index);
    onChange(index);
  };
  return (
    <View style={styles.full}>
      <PagerView style={styles.full} onPageSelected={handleSelected}>
        {children}
      </PagerView>
      <View style={styles.dots}>
        {Children.map(children, (_, index) => (
          <View
            style={[
              styles.dot,
              { borderColor: WHITE, backgroundColor: index === position ? ACCENTCOLOR : PRIMARYCOLOR },
              index === position && styles.current,
            ]}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  full: { flex: 1 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8, padding: 16 },
  dot: { width: 10, height: 10, borderRadius: 5, borderWidth: 1 },
  current: { width: 24 },
});
