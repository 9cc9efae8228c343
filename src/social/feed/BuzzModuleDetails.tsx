import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';

/** The module whose learners a post is for. */
export function BuzzModuleDetails({ buzzPost }: { buzzPost: BuzzPostItem }) {
  return (
    <View style={styles.bar}>
      <AppAnimatedImage
        uri={buzzPost.contextImage}
        thumbnail={ImageAssets.placeholderImage}
        containerStyle={styles.picture}
        pictureStyles={styles.picture}
      />
      <AppText
        type={TextType.SEMIBOLD}
        numberOfLines={1}
        ellipsizeMode="tail"
        style={styles.name}
        testID="contextName"
      >
        {buzzPost.contextName}
      </AppText>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 45,
    paddingHorizontal: 15,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  picture: { width: 32, height: 32, borderRadius: 4 },
  name: { flex: 1, fontSize: 16, color: Theme.WHITE },
});
