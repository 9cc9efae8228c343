import type { ComponentType } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { readingColumn } from '../../ui/columns';
import { ColumnProvider } from '../../ui/usePageWidth';

/** A screen that would be stretched on wide windows stands in a column there. */
export const inColumn = <Props extends object>(Screen: ComponentType<Props>) =>
  function ScreenInColumn(props: Props) {
    return (
      <View style={styles.ground}>
        <View style={styles.column}>
          <ColumnProvider value>
            <Screen {...props} />
          </ColumnProvider>
        </View>
      </View>
    );
  };

const styles = AppStyleSheet.create({
  ground: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  column: { ...readingColumn, flex: 1, overflow: 'hidden' },
});
