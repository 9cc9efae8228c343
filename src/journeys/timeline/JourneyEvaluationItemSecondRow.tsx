import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readNumber, readRecord } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import type { CategoryStatus, TimelineItem } from '../journeyRules';
import { useStartEvaluation } from './useStartEvaluation';

interface JourneyEvaluationItemSecondRowProps {
  item: TimelineItem;
  isLocked: boolean;
  isCompleted: boolean;
  isInProgress: boolean;
  isStandaloneSurvey: boolean;
  isExpired: boolean;
  evaluationCategoriesStatus: CategoryStatus[];
}

const Dot = ({ color }: { color: string }) => <View style={[styles.dot, { backgroundColor: color }]} />;

const Category = ({ evaluationCategory, isCompleted }: CategoryStatus) => (
  <View style={styles.category}>
    {isCompleted ? (
      <AppImage
        fontIcon
        source={ImageAssets.correctSVG}
        size={13}
        tintColor={CurrentTheme.Theme.SUCCESS}
        accessibilityLabel={CurrentLanguage.Language.common.completedText}
      />
    ) : (
      <Dot color={CurrentTheme.Theme.GREY} />
    )}
    <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
      {evaluationCategory}
    </AppText>
  </View>
);

function Legend() {
  const { GREY, WARNING } = CurrentTheme.Theme;
  const { common, journey } = CurrentLanguage.Language;
  return (
    <View style={styles.legend}>
      {[
        { color: GREY, text: common.pending },
        { color: WARNING, text: journey.inProgressGroup },
      ].map(({ color, text }) => (
        <View key={text} style={styles.entry}>
          <Dot color={color} />
          <AppText type={TextType.XSNORMAL} style={styles.text}>
            {text}
          </AppText>
        </View>
      ))}
    </View>
  );
}

/** Shows which evaluators have answered, and the button for the learner's own answer. */
export const JourneyEvaluationItemSecondRow = memo(function JourneyEvaluationItemSecondRow(
  props: JourneyEvaluationItemSecondRowProps,
) {
  const { item, isLocked, isExpired } = props;
  const { start, isBusy } = useStartEvaluation(item);
  const { GREY, PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  if (props.isCompleted) {
    return (
      <View style={styles.row}>
        <AppText type={TextType.SSEMIBOLD} style={styles.text}>
          {CurrentLanguage.Language.common.completedText}
        </AppText>
        <View style={styles.bar} />
      </View>
    );
  }

  const { selfCount, selfCompletedCount } = readRecord(item.userCompletion);
  const hasGroups = props.isInProgress && !props.isStandaloneSurvey;
  // When others have answered first, the learner can still give their own answer.
  const canStart =
    !isExpired && (!hasGroups || (readNumber(selfCount, 0) > 0 && readNumber(selfCompletedCount, 0) === 0));
  return (
    <View style={styles.row}>
      {hasGroups && (
        <View style={styles.groups}>
          {props.evaluationCategoriesStatus.map((category) => (
            <Category key={category.evaluationCategory} {...category} />
          ))}
          <Legend />
        </View>
      )}
      {canStart && (
        <AppButton
          buttonNeutral
          title={CurrentLanguage.Language.common.start}
          accessibilityLabel={`${CurrentLanguage.Language.common.start}: ${item.evaluationName}`}
          textType={TextType.SSEMIBOLD}
          disabled={isLocked || isBusy}
          showSpinner={isBusy}
          spinnerColor={WHITE}
          onPress={start}
          containerStyle={[styles.button, { backgroundColor: isLocked ? GREY : PRIMARYCOLOR }]}
        />
      )}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 10 },
  text: { color: Theme.TEXTCOLOR },
  bar: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    height: 4,
    backgroundColor: Theme.SUCCESS,
  },
  groups: { alignSelf: 'stretch' },
  category: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 4,
    borderBottomWidth: 1,
    borderBottomColor: Theme.GREY2,
  },
  dot: { width: 8, height: 8, marginHorizontal: 2.5, borderRadius: 4 },
  legend: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12, paddingTop: 6 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  button: { height: 30, paddingHorizontal: 20, elevation: 0, shadowOpacity: 0 },
});
