import { View } from 'react-native';
import { kpiResultText } from '../../core/display/roundedValues';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { CoachingHelper } from '../CoachingHelper';
import type { MetricSummaryItem } from '../MetricsAPIHelper';

export interface CoachablePerson extends MetricSummaryItem {
  isCoachingAccepted?: boolean;
  /** Profile fields by name. Here, the names begin with a small letter. */
  fieldValues: Record<string, string>;
}

interface MyReporteeRowProps {
  person: CoachablePerson;
  preferredUDFs: readonly string[];
  navigation: Navigation;
}

const keyOf = (fieldName: string) => fieldName.charAt(0).toLowerCase() + fieldName.slice(1);

/** One person to coach. If they have a KPI result, its report opens first. */
export function MyReporteeRow({ person, preferredUDFs, navigation }: MyReporteeRowProps) {
  const { userId, firstName, lastName, metricScore, metricDate, fieldValues } = person;
  const isActionTaken = Boolean(person.isActionTaken);
  const userName = [firstName, lastName].filter(Boolean).join(' ');
  const fields = preferredUDFs.map((name) => fieldValues[keyOf(name)] ?? '').join(', ');
  const hasKpi = metricScore !== null && metricScore !== undefined;
  const canOpen = hasKpi || !ApplicationSettingsHelper.canShowCoachingOnlyWhenKpiExists;

  const open = () => {
    const reporteeItem = { userId, userName, userImageUrl: '' };
    if (!hasKpi) {
      navigateToScreen(navigation, RouteNames.COACHING_CREATION_VIEW, {
        reporteeItem,
        kpiMetricSummaryItem: { metricScore },
      });
      return;
    }
    navigateToScreen(navigation, RouteNames.METRICS_VIEW, {
      kpiMetricSummaryItem: { metricScore, metricDate, canBeCoached: !isActionTaken },
      reporteeItem,
      preferredUDFsOfUser: fields,
    });
  };
  return (
    <View style={styles.row}>
      <Touchable onPress={open} disabled={!canOpen} style={styles.person} testID={`reportee-${userId}`}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.name}>
          {userName}
        </AppText>
        {fields !== '' && (
          <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.fields}>
            {fields}
          </AppText>
        )}
        {hasKpi && (
          <AppText type={TextType.SNORMAL} style={styles.name}>
            {`KPI : ${kpiResultText(metricScore)}`}
          </AppText>
        )}
      </Touchable>
      {canOpen && (
        <AppButton
          buttonNeutral
          title={CoachingHelper.getCoachingStatusText({
            isActionTaken,
            isCoachingAccepted: person.isCoachingAccepted,
          })}
          subject={userName}
          disabled={isActionTaken}
          textType={TextType.SSEMIBOLD}
          numberOfLines={2}
          onPress={open}
          containerStyle={styles.button}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;
/** Large texts leave no room for a button beside them. */
const isStacked = textScale() > 1.4;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: isStacked ? 'column' : 'row',
    alignItems: isStacked ? 'stretch' : 'center',
    gap: 12,
    marginHorizontal: 16,
    padding: 12,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: Theme.LIGHTGREY,
  },
  person: { flexGrow: 1, flexShrink: 1, flexBasis: isStacked ? 'auto' : 0, gap: 4 },
  name: { color: Theme.BLACK },
  fields: { color: Theme.GREY10 },
  button: { width: isStacked ? '100%' : 116, minHeight: 44, paddingHorizontal: 6 },
});
