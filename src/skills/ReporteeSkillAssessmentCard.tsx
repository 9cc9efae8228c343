import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { Navigation } from '../core/Navigation';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { AppText, TextType } from '../ui/AppText';
import { AppImage } from '../ui/pictures/AppImage';
import { CachedImage } from '../ui/pictures/CachedImage';
import { Touchable } from '../ui/Touchable';
import { useSkillMeasurementManager } from './assessments/useSkillMeasurementManager';

/** Leads managers to their reportees' requests for a skill rating. Hidden while there are none. */
export function ReporteeSkillAssessmentCard({ navigation }: { navigation: Navigation }) {
  const { isRequestAvailableForManager } = useSkillMeasurementManager();
  if (!isRequestAvailableForManager) return null;
  return (
    <Touchable
      onPress={() => navigateToScreen(navigation, RouteNames.SKILL_ASSESSMENT_REQUEST_VIEW, {})}
      style={styles.card}
      testID="reportee-skill-assessment-card"
    >
      <CachedImage source={ImageAssets.skillAssessmentBg} style={styles.ground} />
      <View style={styles.row}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.text}>
          {CurrentLanguage.Language.mySkills.reporteeSkillAssessment}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.forward_2}
          size={16}
          tintColor={CurrentTheme.Theme.WHITE}
        />
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    alignSelf: 'center',
    width: '92%',
    minHeight: 50,
    justifyContent: 'center',
    marginVertical: 8,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  ground: { position: 'absolute', top: 0, start: 0, end: 0, bottom: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  text: { flex: 1, color: Theme.WHITE },
});
