import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { ImageAssets } from '../core/theme/ImageAssets';
import { CardColumnTextView } from './CardColumnTextView';
import { scoreText } from './scoreText';

interface ReporteeAnalyticsItemCommonDetailsProps {
  skillCount: number;
  assesmentCount: number;
  moduleCount: number;
  averageScore: number;
  /** For people with the same value in a profile field, the server only sends figures about modules. */
  isUdfDrillDown?: boolean;
}

/** The figures at the bottom of a card about the learning of one person or of a group. */
export function ReporteeAnalyticsItemCommonDetails({
  skillCount,
  assesmentCount,
  moduleCount,
  averageScore,
  isUdfDrillDown = false,
}: ReporteeAnalyticsItemCommonDetailsProps) {
  const { common, peopleAnalytics } = CurrentLanguage.Language;
  if (isUdfDrillDown) {
    return (
      <View style={styles.row}>
        <CardColumnTextView
          icon={ImageAssets.moduleAnalytics}
          value={moduleCount}
          label={fillTerms(peopleAnalytics.moduleTitle)}
        />
      </View>
    );
  }
  return (
    <View style={styles.rows}>
      <View style={styles.row}>
        <CardColumnTextView
          icon={ImageAssets.skills}
          value={skillCount}
          label={fillTerms(Number(skillCount) === 1 ? common.conditionalSkill : common.conditionalSkills)}
        />
        <CardColumnTextView
          icon={ImageAssets.assessments}
          value={assesmentCount || '-'}
          label={peopleAnalytics.enrolledAssessments}
        />
      </View>
      <View style={styles.row}>
        <CardColumnTextView
          icon={ImageAssets.moduleAnalytics}
          value={moduleCount}
          label={fillTerms(peopleAnalytics.enrolledModules)}
        />
        <CardColumnTextView
          icon={ImageAssets.averageScore}
          value={scoreText(averageScore)}
          label={peopleAnalytics.averageScore}
        />
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  rows: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
