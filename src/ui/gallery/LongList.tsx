import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../AppText';
import { List } from '../lists/List';
import { ProgressCircle } from '../ProgressCircle';
import { Touchable } from '../Touchable';

interface Row {
  id: number;
  name: string;
  progress: number;
}

const draw = ({ item }: { item: Row }) => (
  <Touchable onPress={() => undefined} testID="module-row" style={styles.row}>
    <View style={styles.picture} />
    <View style={styles.texts}>
      <AppText type={TextType.SEMIBOLD} numberOfLines={2}>
        {item.name}
      </AppText>
      <AppText type={TextType.XSNORMAL}>{`Due in ${item.id % 30} days`}</AppText>
    </View>
    <ProgressCircle size={36} progress={item.progress} color={CurrentTheme.Theme.ACCENTCOLOR} />
  </Touchable>
);

const keyOf = ({ id }: Row) => String(id);

/** Any number of module rows, to see and measure that a long list behaves like a short one. */
export function LongList({ count }: { count: number }) {
  const items = Array.from({ length: count }, (_, id) => ({
    id,
    name: id % 3 === 0 ? `Module ${id}: how to keep a long title readable on a small screen` : `Module ${id}`,
    progress: (id % 11) / 10,
  }));
  return <List items={items} keyExtractor={keyOf} renderItem={draw} />;
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, backgroundColor: Theme.WHITE },
  picture: { width: 70, height: 70, borderRadius: 5, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  texts: { flex: 1, gap: 4 },
});
