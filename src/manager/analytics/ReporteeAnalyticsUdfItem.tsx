import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import type { FieldValueReport } from '../PeopleAnalyticsAPIHelper';
import { PercentageRing } from '../PercentageRing';
import { ReporteeAnalyticsItemCommonDetails } from '../ReporteeAnalyticsItemCommonDetails';
import { AnalyticsCard } from './AnalyticsCard';

interface ReporteeAnalyticsUdfItemProps {
  udfItem: FieldValueReport;
  onSelectUdf: (udfItem: FieldValueReport) => void;
}

/** The figures of everybody who has the same value in a profile field. */
export function ReporteeAnalyticsUdfItem({ udfItem, onSelectUdf }: ReporteeAnalyticsUdfItemProps) {
  const { fieldValue, listId, userCount, participationPercentage, completionPercentage } = udfItem;
  const texts = CurrentLanguage.Language.peopleAnalytics;
  return (
    <AnalyticsCard onPress={() => onSelectUdf(udfItem)} testID={`field-value-${listId}`}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <AppText type={TextType.XLSEMIBOLD} numberOfLines={2} ellipsizeMode="head" style={styles.name}>
            {fieldValue}
          </AppText>
          {userCount != null && (
            <AppText type={TextType.SNORMAL} style={styles.count}>
              {`${userCount} ${Number(userCount) === 1 ? texts.learner : texts.learnersLabel}`}
            </AppText>
          )}
        </View>
        <PercentageRing
          value={Math.round(participationPercentage ?? 0)}
          label={texts.participationPercentage}
        />
        <PercentageRing
          value={Math.round(completionPercentage ?? 0)}
          label={texts.completionPercentageLabel}
        />
      </View>
      <ReporteeAnalyticsItemCommonDetails
        skillCount={udfItem.skillCount}
        assesmentCount={udfItem.assesmentCount}
        moduleCount={udfItem.moduleCount}
        averageScore={udfItem.averageScore}
      />
    </AnalyticsCard>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  top: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 4 },
  name: { color: Theme.TEXTCOLOR },
  count: { color: Theme.TEXTCOLORTWO },
});
