import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontSizes } from '../../core/theme/fonts';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { cardRow } from '../../ui/lists/cardRow';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { Touchable } from '../../ui/Touchable';
import { PeopleReporteeType } from '../PeopleReporteeType';

interface CompletionFigures {
  moduleCompletionPercentage?: number | null;
  assesmentPassPercentage?: number | null;
}

interface ParticipationFigures {
  registeredUserCount?: number | null;
  activeInLast30DaysUserCount?: number | null;
  neverLoggedInUserCount?: number | null;
  averageParticipationPercentage?: number | null;
}

interface ReporteeAnalyticsTopTilesViewProps {
  averageCompletion: { direct?: CompletionFigures; all?: CompletionFigures };
  participationDetails: ParticipationFigures;
  managerTypeId: number;
  navigation: Navigation;
}

interface TileProps {
  title: string;
  subtitle?: string;
  lines: string[];
  percentage: number;
  onPress: () => void;
  testID: string;
}

const rounded = (percentage: number | null | undefined) => Math.round(percentage ?? 0);

function Tile({ title, subtitle, lines, percentage, onPress, testID }: TileProps) {
  const { SUCCESS, SILVER } = CurrentTheme.Theme;
  return (
    <Touchable rippleInForeground onPress={onPress} style={styles.tile} testID={testID}>
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.title}>
          {title}
        </AppText>
        {subtitle && (
          <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
            {subtitle}
          </AppText>
        )}
        <View style={styles.lines}>
          {lines.map((line) => (
            <AppText key={line} type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
              {line}
            </AppText>
          ))}
        </View>
      </View>
      <ProgressCircle
        showsText
        size={50}
        thickness={5}
        strokeCap="round"
        color={SUCCESS}
        unfilledColor={SILVER}
        progress={percentage / 100}
        formatText={() => `${percentage}%`}
        textStyle={styles.percentage}
      />
    </Touchable>
  );
}

/** A manager's figures at a glance. Each tile opens its details. */
export function ReporteeAnalyticsTopTilesView(props: ReporteeAnalyticsTopTilesViewProps) {
  const { averageCompletion, participationDetails, managerTypeId, navigation } = props;
  const texts = CurrentLanguage.Language.peopleAnalytics;

  const renderParticipationDetails = () => {
    const { registeredUserCount, activeInLast30DaysUserCount, neverLoggedInUserCount } = participationDetails;
    const isComplete =
      registeredUserCount != null && activeInLast30DaysUserCount != null && neverLoggedInUserCount != null;
    const counts: [label: string, count: number | null | undefined][] = [
      [texts.registeredUsers, registeredUserCount],
      [texts.recentActiveUsers, activeInLast30DaysUserCount],
      [
        texts.recentInActiveUsers,
        isComplete ? registeredUserCount - activeInLast30DaysUserCount - neverLoggedInUserCount : null,
      ],
      [texts.neverLoggedIn, neverLoggedInUserCount],
    ];
    return (
      <Tile
        title={texts.participationRatio}
        lines={counts.flatMap(([label, count]) => (count == null ? [] : `${label} ${count}`))}
        percentage={rounded(participationDetails.averageParticipationPercentage)}
        onPress={() =>
          navigateToScreen(navigation, RouteNames.REPORTEE_PARTICIPATION_VIEW, { managerTypeId })
        }
        testID="participation-tile"
      />
    );
  };

  const renderAverageCompletion = (figures: CompletionFigures = {}, isDirect = false) => {
    const percentage = rounded(figures.moduleCompletionPercentage);
    const reporteeType = isDirect ? PeopleReporteeType.DIRECT : PeopleReporteeType.EVERYONE;
    return (
      <Tile
        title={texts.averageCompletion}
        subtitle={`(${isDirect ? texts.directReportee : texts.everyoneUnderMe})`}
        lines={[
          `${texts.completed} ${percentage}%`,
          `${texts.peoplePassed} ${rounded(figures.assesmentPassPercentage)}%`,
        ]}
        percentage={percentage}
        onPress={() =>
          navigateToScreen(navigation, RouteNames.REPORTEE_AVERAGE_COMPLETION_VIEW, {
            managerTypeId,
            reporteeType,
          })
        }
        testID={`completion-tile-${reporteeType}`}
      />
    );
  };

  return (
    <ScrollView
      horizontal
      bounces={false}
      {...cardRow}
      snapToOffsets={[203]}
      decelerationRate={0.9}
      contentContainerStyle={styles.strip}
    >
      {renderParticipationDetails()}
      {renderAverageCompletion(averageCompletion.direct, true)}
      {renderAverageCompletion(averageCompletion.all)}
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  strip: { gap: 10, paddingHorizontal: 20, paddingVertical: 10 },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minWidth: 253,
    minHeight: 142,
    padding: 14,
    borderRadius: 8,
    backgroundColor: Theme.WHITE,
    android: { elevation: 5 },
    ios: {
      shadowColor: Theme.SHADOW2,
      shadowOffset: { width: 0, height: 2 },
      shadowRadius: 5,
      shadowOpacity: 1,
    },
  },
  texts: { flex: 1, alignSelf: 'flex-start' },
  title: { color: Theme.TEXTCOLOR },
  lines: { gap: 2, marginTop: 8 },
  text: { color: Theme.TEXTCOLORTWO },
  percentage: { fontSize: FontSizes.XSMALL, color: Theme.TEXTCOLOR },
});
