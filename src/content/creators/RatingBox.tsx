import type { StyleProp, ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppTag } from '../../ui/AppTag';

interface RatingBoxProps {
  averageRating: number | null | undefined;
  /** Shown if there are no ratings yet. */
  emptyText: string;
  style?: StyleProp<ViewStyle>;
}

/** An average rating out of five. */
export function RatingBox({ averageRating, emptyText, style }: RatingBoxProps) {
  const { GREY4, PRIMARYCOLOR, TEXTCOLOR, WARNING, WHITE } = CurrentTheme.Theme;
  return averageRating ? (
    <AppTag
      text={`${averageRating} / 5`}
      icon={ImageAssets.rating}
      tintColor={WARNING}
      textStyle={{ color: TEXTCOLOR }}
      ctrStyle={[styles.box, { backgroundColor: WHITE, borderColor: PRIMARYCOLOR }, style]}
    />
  ) : (
    <AppTag
      text={emptyText}
      textStyle={{ color: CurrentTheme.Theme.TEXTCOLORTWO }}
      ctrStyle={[styles.box, { backgroundColor: CurrentTheme.Theme.GREY9, borderColor: GREY4 }, style]}
    />
  );
}

const styles = AppStyleSheet.create({ box: { paddingVertical: 3, borderWidth: 1 } });
