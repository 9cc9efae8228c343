import { memo, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { kpiResultText } from '../../core/display/roundedValues';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { CoachingHelper, PeopleStatus } from '../CoachingHelper';
import { PeopleEvaluationHelper } from '../PeopleEvaluationHelper';
import type { Reportee } from './loadReportees';

/** Text and background colour for each kind of figure. */
const boxColors = {
  completion: ['#8A5D00', 'rgba(244, 180, 19, 0.16)'],
  skills: ['#A84300', 'rgba(247, 108, 11, 0.12)'],
  kpi: ['#08704F', 'rgba(15, 181, 131, 0.12)'],
} as const;

interface FigureProps {
  kind: keyof typeof boxColors;
  value: string | number;
  label?: string;
}

function Figure({ kind, value, label }: FigureProps) {
  const [color, backgroundColor] = boxColors[kind];
  return (
    <View style={[styles.figure, { backgroundColor }]}>
      <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={{ color }}>
        {value}
      </AppText>
      <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.label}>
        {label}
      </AppText>
    </View>
  );
}

interface MyReporteeCardItemProps {
  reportee: Reportee;
  index: number;
  managerTypeId: number;
  navigation: Navigation;
}

/** One person of the manager's team, with a button to coach them. */
export const MyReporteeCardItem = memo(function MyReporteeCardItem(props: MyReporteeCardItemProps) {
  const { reportee, index, managerTypeId, navigation } = props;
  const { userFullName, profilePic, skillCount, completionCount, moduleCount, peopleStatus } = reportee;
  const { kpiScore, kpiQualitativeScore, kpiMetricName } = reportee;
  const [isExplained, setExplained] = useState(false);
  const { coach, common, myReportees } = CurrentLanguage.Language;
  const hasScore = kpiScore !== null && kpiScore !== undefined;
  const canStart = peopleStatus === PeopleStatus.COACH_NOW;
  const explanation = canStart
    ? undefined
    : CoachingHelper.getCoachingStatusTextFromPeopleStatus(peopleStatus);

  const navigateToMetricsView = () =>
    navigateToScreen(navigation, RouteNames.MY_REPORTEE_WEB_VIEW, {
      postMessageType: 'reportview-data-response',
      pageToLoad: 'home_coaching',
      kpiConfiguration: { ...AppHelper.getAppUser().getKPIConfig() },
      reportee,
      managerTypeId,
      headerTitle: fillTerms(myReportees.metricsCalendar, { userName: userFullName }),
    });

  return (
    <View style={styles.card}>
      <UserProfileImage
        name={userFullName}
        profileImage={profilePic && SimpleFileHelper.getThumbnailUrl(profilePic)}
        size={50}
        avatarColor={PeopleEvaluationHelper.getAvatarColor(index)}
      />
      <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.name}>
        {SimpleFileHelper.capitalizeFirstLetter(userFullName)}
      </AppText>
      <View style={styles.figures}>
        <Figure
          kind="completion"
          value={`${moduleCount ? Math.round((completionCount / moduleCount) * 100) : 0}%`}
          label={common.completedText}
        />
        <Figure
          kind="skills"
          value={skillCount}
          label={fillTerms(skillCount > 1 ? common.conditionalSkills : common.conditionalSkill)}
        />
      </View>
      {(hasScore || Boolean(kpiQualitativeScore)) && (
        <View style={styles.figures}>
          <Figure
            kind="kpi"
            value={hasScore ? kpiResultText(kpiScore) : String(kpiQualitativeScore)}
            label={kpiMetricName}
          />
        </View>
      )}
      {peopleStatus !== PeopleStatus.KPI_METRIC_FEATURE_DISABLE && (
        <View style={styles.foot}>
          <View style={styles.button}>
            <AppButton
              buttonNeutral
              title={canStart ? coach.coach : coach.viewMetrics}
              subject={userFullName}
              textType={TextType.SSEMIBOLD}
              onPress={navigateToMetricsView}
            />
          </View>
          {explanation && (
            <Tooltip
              isAbove
              isVisible={isExplained}
              text={explanation}
              color={Theme.BLACK}
              onClose={() => setExplained(false)}
            >
              <AppImage
                fontIcon
                source={ImageAssets.information}
                size={20}
                tintColor={Theme.GREY10}
                accessibilityLabel={common.infoText}
                touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
                onPress={() => setExplained(true)}
              />
            </Tooltip>
          )}
        </View>
      )}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    width: 210,
    marginEnd: 12,
    marginVertical: 4,
    padding: 12,
    gap: 10,
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: Theme.WHITE,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.15)',
  },
  name: { color: Theme.BLACK },
  figures: { flexDirection: 'row', gap: 8, width: '100%' },
  figure: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 6, borderRadius: 6 },
  label: { color: Theme.TEXTCOLOR },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 10, width: '100%', marginTop: 'auto' },
  button: { flex: 1 },
});
