import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { List } from '../lists/List';

export interface CardGridProps<Item> {
  items: Item[];
  keyExtractor: (item: Item) => string;
  renderCard: (item: Item) => ReactElement;
  numberOfColumns: number;
  isRefreshing?: boolean;
  refresh?: () => void;
  /** Scrolls with the cards, as wide as the screen. */
  header?: ReactElement;
  containerStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

/** A grid of cards that fills the screen. */
export function CardGrid<Item>(props: CardGridProps<Item>) {
  const { items, keyExtractor, renderCard, numberOfColumns, isRefreshing, refresh, header } = props;
  return (
    <View style={[styles.page, props.containerStyle]}>
      <List
        items={items}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => <View style={styles.cell}>{renderCard(item)}</View>}
        numColumns={numberOfColumns}
        refresh={refresh}
        isRefreshing={isRefreshing}
        ListHeaderComponent={header && <View style={styles.header}>{header}</View>}
        showsVerticalScrollIndicator={false}
        keyboardDismissMode="on-drag"
        contentContainerStyle={StyleSheet.flatten([styles.content, props.contentStyle])}
      />
    </View>
  );
}

const SIDE = 9.5;
const END = 10;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  content: { paddingHorizontal: SIDE, paddingVertical: END },
  header: { marginTop: -END, marginHorizontal: -SIDE },
  cell: { flexGrow: 1, paddingHorizontal: 6.5, paddingVertical: 6.5 },
});
