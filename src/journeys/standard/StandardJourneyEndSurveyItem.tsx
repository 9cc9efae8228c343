import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppText } from '../../ui/AppText';
import { raisedCard } from '../../ui/raisedCard';
import { JourneyRowItemLeftColumn } from '../timeline/JourneyRowItemLeftColumn';
import { JourneyTimelineConstants as Sizes } from '../timeline/JourneyTimelineConstants';

/** The last entry of a finished journey: how was it? */
export function StandardJourneyEndSurveyItem({ onPressSurvey }: { onPressSurvey: () => void }) {
  const { journey } = CurrentLanguage.Language;
  return (
    <View style={styles.row}>
      <JourneyRowItemLeftColumn
        markerAt={Sizes.JOURNEY_END_SURVEY_LINE_HEIGHT}
        lineHeight={Sizes.JOURNEY_END_SURVEY_LINE_HEIGHT}
      />
      <View style={styles.card}>
        <AppText oddSize numberOfLines={2} style={styles.text}>
          {fillTerms(journey.postJourneySurveyText)}
        </AppText>
        <AppButton
          buttonNeutral
          title={fillTerms(journey.takeYourSurvey)}
          onPress={() => onPressSurvey()}
          containerStyle={styles.button}
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row' },
  card: {
    ...raisedCard,
    flex: 1,
    alignItems: 'center',
    gap: 12,
    marginTop: Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM,
    marginBottom: 8,
    padding: 16,
  },
  text: { color: Theme.TEXTCOLOR, textAlign: 'center' },
  button: { minWidth: 150, height: 32, backgroundColor: Theme.PRIMARYCOLOR },
});
