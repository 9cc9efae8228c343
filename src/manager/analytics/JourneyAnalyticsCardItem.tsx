import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { plainText } from '../../ui/html/plainText';
import { CardColumnTextView } from '../CardColumnTextView';
import type { JourneyReport } from '../PeopleAnalyticsAPIHelper';
import { scoreText } from '../scoreText';
import { AnalyticsCard } from './AnalyticsCard';
import { CardColumnProgressView } from './CardColumnProgressView';

interface JourneyAnalyticsCardItemProps {
  journeyItem: JourneyReport;
  navigation: Navigation;
}

export function JourneyAnalyticsCardItem({ journeyItem, navigation }: JourneyAnalyticsCardItemProps) {
  const { journeyId, journeyName, assessmentCount } = journeyItem;
  const description = plainText(journeyItem.journeyDescription).trim().replaceAll('\n', ' ');
  const { learnerAnalytics, module, peopleAnalytics } = CurrentLanguage.Language;
  const open = () =>
    navigateToScreen(navigation, RouteNames.JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW, {
      title: journeyName,
      journeyId,
    });
  return (
    <AnalyticsCard onPress={open} testID={`journey-${journeyId}`}>
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} ellipsizeMode="head" style={styles.name}>
          {journeyName}
        </AppText>
        {description !== '' && (
          <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.description}>
            {`(${description})`}
          </AppText>
        )}
      </View>
      <View style={styles.row}>
        <CardColumnTextView
          icon={ImageAssets.profileThumbnailSVG}
          value={journeyItem.userCount}
          label={module.usersText}
        />
        <CardColumnTextView
          icon={ImageAssets.modulesSVG}
          value={journeyItem.journeyModuleCount}
          label={fillTerms(peopleAnalytics.moduleTitle)}
        />
      </View>
      <View style={styles.row}>
        <CardColumnTextView
          icon={ImageAssets.assessments}
          value={assessmentCount}
          label={Number(assessmentCount) === 1 ? learnerAnalytics.assessment : peopleAnalytics.assessments}
        />
        <CardColumnTextView
          icon={ImageAssets.averageScore}
          value={scoreText(journeyItem.averageScore)}
          label={peopleAnalytics.averageScore}
        />
      </View>
      <View style={[styles.row, styles.rings]}>
        <CardColumnProgressView
          value={Math.round(journeyItem.avgParticipationPercentage ?? 0)}
          label={peopleAnalytics.participationPercentage}
        />
        <CardColumnProgressView
          value={Math.round(journeyItem.avgCompletionPercentage ?? 0)}
          label={peopleAnalytics.completionPercentageLabel}
        />
      </View>
    </AnalyticsCard>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  texts: { gap: 2 },
  name: { color: Theme.TEXTCOLOR },
  description: { color: Theme.TEXTCOLORTWO },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  rings: { justifyContent: 'space-between' },
});
