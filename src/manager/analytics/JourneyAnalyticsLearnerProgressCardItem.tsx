import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { CardColumnTextView } from '../CardColumnTextView';
import type { JourneyLearnerReport } from '../PeopleAnalyticsAPIHelper';
import { PercentageRing } from '../PercentageRing';
import { scoreText } from '../scoreText';
import { AnalyticsCard } from './AnalyticsCard';

export function JourneyAnalyticsLearnerProgressCardItem({
  learnerItem,
}: {
  learnerItem: JourneyLearnerReport;
}) {
  const { userId, userName, moduleCount, assesmentCount, averageScore } = learnerItem;
  const texts = CurrentLanguage.Language.peopleAnalytics;
  return (
    <AnalyticsCard testID={`learner-${userId}`}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={2} ellipsizeMode="head" style={styles.name}>
            {userName}
          </AppText>
          <AppText type={TextType.SNORMAL} style={styles.id}>{`(${userId})`}</AppText>
          <View style={styles.row}>
            <CardColumnTextView
              icon={ImageAssets.moduleAnalytics}
              value={moduleCount}
              label={fillTerms(texts.moduleTitle)}
            />
          </View>
        </View>
        <PercentageRing
          value={learnerItem.avgCompletionPercentage ?? 0}
          label={texts.completionPercentageLabel}
        />
      </View>
      <View style={styles.row}>
        <CardColumnTextView
          icon={ImageAssets.assessments}
          value={assesmentCount}
          label={fillTerms(texts.assessments)}
        />
        <CardColumnTextView
          icon={ImageAssets.averageScore}
          value={scoreText(averageScore)}
          label={texts.averageScore}
        />
      </View>
    </AnalyticsCard>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  top: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 4 },
  name: { color: Theme.TEXTCOLOR },
  id: { color: Theme.TEXTCOLORTWO },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
