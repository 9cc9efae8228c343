import { memo, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { Tooltip } from '../../../ui/dialogs/Tooltip';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import type { TimeRange } from './learningPeriods';
import { MaskedGradientView } from './MaskedGradientView';
import { canPress, pressTile } from './pressTile';
import { type ProgressData, readTile, type TileReading } from './readTile';
import { ScorecardButton } from './ScorecardButton';
import { tileStyles } from './tileStyles';
import type { ProgressTile } from './tiles';

function TimeInformation() {
  const [showTooltip, setShowTooltip] = useState(false);
  const { contentConsumedTooltipInfoText } = CurrentLanguage.Language.module;
  return (
    <Tooltip
      isVisible={showTooltip}
      onClose={() => setShowTooltip(false)}
      text={fillTerms(contentConsumedTooltipInfoText)}
      textType={TextType.XSMEDIUM}
      numberOfLines={5}
    >
      <AppImage
        fontIcon
        source={ImageAssets.information}
        size={20}
        tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
        touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
        onPress={() => setShowTooltip(true)}
      />
    </Tooltip>
  );
}

function ValueLine({ value, unit, isQualitative }: TileReading) {
  if (value === null) return null;
  return (
    <View style={styles.valueLine}>
      {isQualitative ? (
        <AppText type={TextType.STHIN} numberOfLines={2} style={styles.word}>
          {value}
        </AppText>
      ) : (
        <MaskedGradientView>
          <AppText type={TextType.XXXLBOLD} lineHeight={42}>
            {value}
          </AppText>
        </MaskedGradientView>
      )}
      {unit ? (
        <AppText type={TextType.SBOLD} style={styles.unit}>
          {unit}
        </AppText>
      ) : null}
    </View>
  );
}

interface LearningDashboardWidgetRowItemProps extends ProgressData {
  item: ProgressTile;
  myPreferredUDFValues: string[];
  period: TimeRange;
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
}

/** One tile of the learning progress: a big number with a small title. */
export const LearningDashboardWidgetRowItem = memo(function LearningDashboardWidgetRowItem(
  props: LearningDashboardWidgetRowItemProps,
) {
  const { item, navigation, period, myKpiMetricSummaryItem: kpi, myPreferredUDFValues: fieldValues } = props;
  const reading = readTile(item, props);
  if (!reading) return null;
  const id = props.generateAutomationId?.(
    `${item.key}-1706016544122`,
    ComponentType.LEARNING_DASHBOARD_WIDGET,
  );
  if (item.scoreCardType) {
    return <ScorecardButton title={item.title} scoreCardType={item.scoreCardType} testID={id} />;
  }

  const { title, value } = reading;
  const { TEXTCOLORFOUR, PRIMARYCOLOR } = CurrentTheme.Theme;
  const hasValue = value !== null;
  const isPressable = canPress(item);
  const card = (
    <Touchable
      disabled={!isPressable}
      accessibilityRole={isPressable ? 'button' : 'text'}
      onPress={() => pressTile(item, { navigation, title, kpi, fieldValues, period })}
      {...automationProps(id)}
      style={[tileStyles.tile, !hasValue && styles.link]}
    >
      <ValueLine {...reading} />
      {item.icon && (
        <View style={hasValue && styles.corner}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={item.icon}
            size={item.iconSize ?? (hasValue ? 20 : 30)}
            tintColor={hasValue ? TEXTCOLORFOUR : PRIMARYCOLOR}
          />
        </View>
      )}
      <AppText type={TextType.SMEDIUM} numberOfLines={2} style={[styles.title, !hasValue && styles.centred]}>
        {title}
      </AppText>
    </Touchable>
  );
  if (!item.isTime) return card;
  return (
    <View>
      {card}
      {/* Outside the pressable area: screen readers don't find a button inside another one. */}
      <View style={styles.information}>
        <TimeInformation />
      </View>
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  link: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  valueLine: { flexDirection: 'row', alignItems: 'baseline', minHeight: 42, marginEnd: 24 },
  unit: { marginStart: 4, color: Theme.PRIMARYCOLOR },
  word: { alignSelf: 'center', color: Theme.PRIMARYCOLOR },
  corner: { position: 'absolute', top: 10, end: 12, opacity: 0.6 },
  information: { position: 'absolute', bottom: 10, end: 10 },
  title: { color: Theme.TEXTCOLORTWO },
  centred: { textAlign: 'center' },
});
