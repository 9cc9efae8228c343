import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppShimmerPlaceholder } from './AppShimmerPlaceholder';
import { placeholderStyles } from './placeholderStyles';

export const BuzzCommentPlaceholder = () => (
  <View style={[placeholderStyles.row, styles.comment]}>
    <AppShimmerPlaceholder width={35} style={styles.picture} />
    <AppShimmerPlaceholder width={150} style={styles.bubble} />
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  comment: { paddingVertical: 8, backgroundColor: Theme.WHITE },
  picture: { height: 35, borderRadius: 17.5, backgroundColor: Theme.COMMENT_BACKGROUND },
  bubble: { height: 45, borderRadius: 12, backgroundColor: Theme.COMMENT_BACKGROUND },
});
