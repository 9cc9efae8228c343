import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { Utilities } from '../../../core/utilities/Utilities';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { CachedImage } from '../../../ui/pictures/CachedImage';
import { Touchable } from '../../../ui/Touchable';

interface RecommendedModuleCardProps {
  module: LearnerModule;
  isSelected: boolean;
  /** Without this, the card only shows the module. */
  onPress?: () => void;
}

/** A module that helps with a skill. */
export function RecommendedModuleCard({ module, isSelected, onPress }: RecommendedModuleCardProps) {
  const name = Utilities.capitalizeFirstLetter(module.name || module.moduleData.moduleName || '');
  const content = (
    <>
      <CachedImage
        source={{ uri: module.moduleImageUrl || Module.PosterImages.SELF_PACED }}
        style={styles.picture}
      />
      <AppText type={TextType.SNORMAL} numberOfLines={3} style={styles.name}>
        {name}
      </AppText>
      {onPress && (
        <View style={styles.mark}>
          {isSelected && (
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.correctSVG2}
              size={20}
              tintColor={Theme.SUCCESS}
            />
          )}
        </View>
      )}
    </>
  );
  if (!onPress) return <View style={styles.card}>{content}</View>;
  return (
    <Touchable
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      accessibilityLabel={name}
      onPress={onPress}
      style={styles.card}
      testID={`coaching-module-${module.moduleId}`}
    >
      {content}
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    width: 130,
    minHeight: 155,
    marginVertical: 5,
    marginHorizontal: 3,
    borderRadius: 5,
    backgroundColor: Theme.WHITE,
    elevation: 3,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 1,
    shadowRadius: 4,
  },
  picture: { width: 130, height: 90, borderTopLeftRadius: 5, borderTopRightRadius: 5, resizeMode: 'cover' },
  name: { minHeight: 35, margin: 10, color: Theme.BLACK },
  mark: {
    position: 'absolute',
    top: 8,
    end: 10,
    width: 20,
    height: 20,
    borderRadius: 10,
    backgroundColor: Theme.WHITE,
  },
});
