import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppDropdownButton } from '../../ui/AppDropdownButton';
import { AppText, TextType } from '../../ui/AppText';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { countChoices, type TimeFilter } from './timeFilter';

export const FILTER_ROW_HEIGHT = 75;

interface ReporteeFilterRowProps {
  /** The profile field by which people are grouped. */
  fieldName: string;
  /** Absent where no period can be chosen. */
  timeFilter?: TimeFilter;
  openFields: () => void;
  openPeriods: () => void;
}

/** The choices above the list: how people are grouped, and for which time period. */
export function ReporteeFilterRow({
  fieldName,
  timeFilter,
  openFields,
  openPeriods,
}: ReporteeFilterRowProps) {
  const count = timeFilter ? countChoices(timeFilter) : 0;
  const { filterTitle } = CurrentLanguage.Language.common;
  return (
    <View style={styles.row}>
      <AppDropdownButton
        text={fieldName}
        canRenderGradient={false}
        canUppercaseText={false}
        arrowColor={CurrentTheme.Theme.TEXTCOLORFIVE}
        onPress={openFields}
        containerStyle={styles.button}
        innerContainerStyle={styles.box}
        textStyle={styles.text}
      />
      {timeFilter && (
        <Touchable
          accessibilityLabel={count > 0 ? `${filterTitle} ${count}` : filterTitle}
          onPress={openPeriods}
          style={styles.filter}
          testID="reportee-period-filter"
        >
          <SVGView source={SvgAssets.filterIcon} width={75} height={75} />
          {count > 0 && (
            <View style={styles.badge}>
              <AppText type={TextType.XXSBOLD} lineHeight={18} style={styles.count}>
                {count}
              </AppText>
            </View>
          )}
        </Touchable>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: FILTER_ROW_HEIGHT,
    gap: 8,
    paddingHorizontal: 16,
  },
  button: { flex: 1, width: undefined, height: 44 },
  box: {
    justifyContent: 'space-between',
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
    borderRadius: 6,
    backgroundColor: Theme.WHITE,
  },
  // Only as wide as its letters, so that the text is at the start in right-to-left languages, too.
  text: { flex: 0, flexShrink: 1, flexBasis: 'auto', color: Theme.TEXTCOLORFIVE },
  filter: {
    width: 75,
    height: 75,
  },
  badge: {
    position: 'absolute',
    top: 0,
    end: 0,
    minWidth: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  count: { color: Theme.WHITE },
});
