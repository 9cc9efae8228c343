import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { pointsText } from '../../frame/points';

interface GradingHeaderProps {
  maxPoint: unknown;
  onShowCriteria: () => void;
}

/** The most points that a question brings, and a button that shows the criteria. */
export function GradingHeader({ maxPoint, onShowCriteria }: GradingHeaderProps) {
  const { assignment } = CurrentLanguage.Language.activity;
  return (
    <View style={styles.row}>
      <AppText type={TextType.SSEMIBOLD} style={styles.points}>
        {fillTerms(assignment.pointsWithNumber, { points: pointsText(maxPoint) })}
      </AppText>
      <Touchable onPress={onShowCriteria} style={styles.link} testID="assignment-criteria">
        <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.linkText}>
          {assignment.viewGradingCriteria}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.rightArrowSVG}
          size={14}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
        />
      </Touchable>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  points: {
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 12,
    color: Theme.WHITE,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  link: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 36 },
  linkText: { flexShrink: 1, color: Theme.PRIMARYCOLOR },
});
