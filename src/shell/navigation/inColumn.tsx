import type { ComponentType } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Column } from '../../ui/Column';
import { scrollsFromBeside } from '../../ui/scrollsFromBeside';
import { useSidePadding } from '../../ui/useSidePadding';

/**
 * Shows a screen in a column on wide windows, which would otherwise stretch it. The column keeps clear of cameras and
 * bars at the sides.
 */
export const inColumn = <Props extends object>(Screen: ComponentType<Props>) =>
  function ScreenInColumn(props: Props) {
    return (
      <View {...scrollsFromBeside} style={[styles.ground, useSidePadding()]}>
        <Column style={styles.column}>
          <Screen {...props} />
        </Column>
      </View>
    );
  };

const styles = AppStyleSheet.create({
  ground: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  column: { flex: 1, overflow: 'hidden' },
});
