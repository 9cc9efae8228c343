import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';
import type { Journey } from '../Journey';
import type { ItemStatus, TimelineItem } from '../journeyRules';
import { convertHoursToLearningHoursCompleted } from '../journeyTexts';
import type { ItemState } from './itemState';
import { useOpenItem } from './useOpenItem';

interface JourneyModuleItemSecondRowProps {
  item: TimelineItem;
  status: ItemStatus;
  state: ItemState;
  journey?: Journey;
  isStandardJourney: boolean;
  isLocked: boolean;
}

interface ActionProps {
  title: string;
  isLocked: boolean;
  isBusy: boolean;
  onPress: () => void;
  name: string;
}

const Action = ({ title, isLocked, isBusy, onPress, name }: ActionProps) => (
  <AppButton
    buttonNeutral
    title={title}
    accessibilityLabel={`${title}: ${name}`}
    textType={TextType.SSEMIBOLD}
    disabled={isLocked || isBusy}
    showSpinner={isBusy}
    spinnerColor={CurrentTheme.Theme.WHITE}
    onPress={onPress}
    containerStyle={[
      styles.button,
      { backgroundColor: isLocked ? CurrentTheme.Theme.GREY : CurrentTheme.Theme.PRIMARYCOLOR },
    ]}
  />
);

function withDate(text: string, value: string | null | undefined): string {
  const date = dateText(value, 'D MMM YYYY');
  return date && fillTerms(text, { date });
}

function Completed({
  item,
  isStandardJourney,
}: Pick<JourneyModuleItemSecondRowProps, 'item' | 'isStandardJourney'>) {
  const { common, filter, module } = CurrentLanguage.Language;
  const time = isStandardJourney ? 0 : convertHoursToLearningHoursCompleted(item.learningHours ?? 0);
  const lines = [
    withDate(module.completedOnText, item.completedOn) || common.completedText,
    isStandardJourney ? '' : withDate(module.enrolledOnText, item.enrolledOn),
    time ? `${filter.timeSpent}: ${time.trim()}` : '',
  ];
  return (
    <View style={styles.texts}>
      {lines.filter(Boolean).map((line) => (
        <AppText key={line} type={TextType.XSMEDIUM} numberOfLines={1} style={styles.text}>
          {line}
        </AppText>
      ))}
    </View>
  );
}

/** What the learner can do next with an item, and how far it has come. */
export const JourneyModuleItemSecondRow = memo(function JourneyModuleItemSecondRow(
  props: JourneyModuleItemSecondRowProps,
) {
  const { item, status, state, isStandardJourney, isLocked } = props;
  const { open, isBusy } = useOpenItem(props);
  const { common, journey, module } = CurrentLanguage.Language;
  const action = { isLocked, isBusy, onPress: open, name: item.name };
  const percentage = Math.min(100, Math.round(item.completionPercentage ?? 0));

  if (state === 'completed') {
    return (
      <View style={styles.row}>
        <Completed item={item} isStandardJourney={isStandardJourney} />
        <Action {...action} title={module.viewText} />
      </View>
    );
  }
  if (state === 'inProgress') {
    return (
      <View style={styles.row}>
        <AppText type={TextType.XSMEDIUM} numberOfLines={1} style={[styles.texts, styles.text]}>
          {`${common.inProgressText} · ${percentage}%`}
        </AppText>
        <Action {...action} title={common.continueText} />
        <View style={styles.track}>
          <View style={[styles.bar, { width: `${percentage}%` }]} />
        </View>
      </View>
    );
  }
  if (status.moduleStatus || state === 'reopened') {
    return (
      <Touchable
        onPress={open}
        disabled={isLocked || isBusy || state === 'reopened'}
        style={[styles.row, styles.centred]}
      >
        <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.text}>
          {status.moduleStatus || journey.reopened}
        </AppText>
      </Touchable>
    );
  }
  return (
    <View style={[styles.row, styles.centred]}>
      <Action {...action} title={percentage > 0 ? common.continueText : common.start} />
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 10 },
  centred: { justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  text: { color: Theme.TEXTCOLOR },
  button: { height: 30, paddingHorizontal: 20, elevation: 0, shadowOpacity: 0 },
  track: { position: 'absolute', bottom: 0, start: 0, end: 0, height: 4, backgroundColor: Theme.GREY2 },
  bar: { height: '100%', backgroundColor: Theme.WARNING },
});
