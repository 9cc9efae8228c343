import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { raisedCard } from '../../ui/raisedCard';
import { CardPointer } from './CardPointer';
import { JourneyTimelineConstants as Sizes } from './JourneyTimelineConstants';

/** The day on which an item opens, above its card. */
export const JourneyDateItemComponent = ({ date = '', month = '' }: { date?: string; month?: string }) => (
  <View style={styles.bubble}>
    <CardPointer color={CurrentTheme.Theme.JOURNEY_DATE} />
    <View style={styles.month}>
      <AppText type={TextType.SEMIBOLD} uppercase numberOfLines={1} style={styles.monthText}>
        {month}
      </AppText>
    </View>
    <AppText type={TextType.LBOLD} numberOfLines={1} style={styles.date}>
      {date}
    </AppText>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bubble: {
    ...raisedCard,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    minWidth: 90,
    minHeight: Sizes.DATE_ITEM_HEIGHT,
    marginStart: Sizes.RIGHT_ARROW_WIDTH,
    marginBottom: 8,
    borderRadius: 12,
  },
  month: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    minWidth: 45,
    paddingHorizontal: 6,
    borderRadius: 12,
    backgroundColor: Theme.JOURNEY_DATE,
  },
  monthText: { color: Theme.WHITE, textAlign: 'center' },
  date: { flexGrow: 1, minWidth: 45, color: Theme.BLACK, textAlign: 'center' },
});
