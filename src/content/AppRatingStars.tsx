import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppImage } from '../ui/pictures/AppImage';
import { Touchable } from '../ui/Touchable';

interface AppRatingStarsProps {
  rating: number;
  totalRating?: number;
  starSize?: number;
  filledColor?: string;
  unFilledColor?: string;
  /** Fills the last star only in part if the rating has a fraction. */
  canHavePartialFilling?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Called with the number of the pressed star, from 1. Without it, the stars only display the rating. */
  onPress?: (star: number) => void;
}

/** A rating as a row of stars. */
export const AppRatingStars = memo(function AppRatingStars({
  rating,
  totalRating = 5,
  starSize = 24,
  filledColor = CurrentTheme.Theme.WARNING,
  unFilledColor = CurrentTheme.Theme.GREY,
  canHavePartialFilling = false,
  containerStyle,
  onPress,
}: AppRatingStarsProps) {
  const star = (source: string, tintColor: string) => (
    <AppImage fontIcon renderOnlyIcon source={source} size={starSize} tintColor={tintColor} />
  );
  const drawStar = (index: number) => {
    const share = rating - index;
    if (share <= 0) return star(ImageAssets.ratingUnFilled, unFilledColor);
    if (share >= 1 || !canHavePartialFilling) return star(ImageAssets.rating, filledColor);
    return (
      <View>
        {star(ImageAssets.ratingUnFilled, unFilledColor)}
        <View style={[styles.fraction, { width: starSize * share }]}>
          {star(ImageAssets.rating, filledColor)}
        </View>
      </View>
    );
  };
  const positions = Array.from({ length: totalRating }, (_, index) => index);
  if (!onPress) {
    return (
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={`${rating} / ${totalRating}`}
        style={[styles.row, containerStyle]}
      >
        {positions.map((index) => (
          <View key={index}>{drawStar(index)}</View>
        ))}
      </View>
    );
  }
  return (
    <View style={[styles.row, containerStyle]}>
      {positions.map((index) => (
        <Touchable
          key={index}
          touchableNeutral
          hitSlop={{ top: 7, bottom: 7, left: 3, right: 3 }}
          onPress={() => onPress(index + 1)}
          accessibilityLabel={`${index + 1} / ${totalRating}`}
          aria-selected={index < rating}
          testID={`rating-star-${index + 1}`}
        >
          {drawStar(index)}
        </Touchable>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  fraction: { position: 'absolute', top: 0, bottom: 0, start: 0, overflow: 'hidden' },
});
