import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import type { Navigation } from '../core/Navigation';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { openSearch } from '../search/openSearch';
import { AppButton } from '../ui/AppButton';
import { AppText } from '../ui/AppText';
import { CachedImage } from '../ui/pictures/CachedImage';

/** Says that the skill has nothing left to explore, and leads to the search. */
export function EmptyExploreView({ navigation }: { navigation: Navigation }) {
  const { exploreContent, exploreContentText } = CurrentLanguage.Language.mySkills;
  return (
    <View style={EmptyExploreViewStyles.topContainer}>
      <View style={EmptyExploreViewStyles.imageContainerStyle}>
        <CachedImage
          source={ImageAssets.emptyExploreView}
          resizeMode="contain"
          style={EmptyExploreViewStyles.pictureStyle}
        />
      </View>
      <AppText numberOfLines={4} style={EmptyExploreViewStyles.exploreContentText}>
        {fillTerms(exploreContentText)}
      </AppText>
      <AppButton
        buttonNeutral
        title={exploreContent}
        onPress={() => openSearch('', navigation)}
        containerStyle={EmptyExploreViewStyles.exploreButtonContainer}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

export const EmptyExploreViewStyles = AppStyleSheet.create({
  topContainer: { alignItems: 'center', gap: 16, paddingVertical: 32, paddingHorizontal: 24 },
  imageContainerStyle: { alignItems: 'center' },
  pictureStyle: { width: 206, height: 138 },
  exploreContentText: { textAlign: 'center', color: Theme.MYSKILLGREY },
  exploreButtonContainer: { height: 40, backgroundColor: Theme.PRIMARYCOLOR },
});
