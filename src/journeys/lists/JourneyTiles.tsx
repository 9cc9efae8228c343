import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { SVGView } from '../../ui/pictures/SVGView';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';
import { Spinner } from '../../ui/Spinner';
import { Touchable } from '../../ui/Touchable';

interface TileProps {
  tileOnPress: () => void;
  /** True while the app looks for journeys to join. */
  isSearching: boolean;
}

/** The tile before the learner's journeys, which opens those that they may join. */
export function ExploreNewJourneysTile({ tileOnPress, isSearching }: TileProps) {
  const { common, explore, terms } = CurrentLanguage.Language;
  return (
    <Touchable onPress={() => tileOnPress()} disabled={isSearching} style={styles.explore}>
      {isSearching ? (
        <View style={styles.waiting}>
          <Spinner color={CurrentTheme.Theme.PRIMARYCOLOR} />
        </View>
      ) : (
        <SVGView source={SvgAssets.exploreJourneysVIEW} width={50} height={50} />
      )}
      <AppText type={TextType.SEMIBOLD} style={styles.primary}>
        {explore.title}
      </AppText>
      <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.primary}>
        {`${common.new} ${fillTerms(terms.journeys)}`}
      </AppText>
    </Touchable>
  );
}

/** Shown in place of the learner's journeys when none is left to finish. */
export function StartNewJourneyTile({ tileOnPress, isSearching }: TileProps) {
  const { journey } = CurrentLanguage.Language;
  return (
    <Touchable onPress={() => tileOnPress()} disabled={isSearching} style={styles.start}>
      <SVGView source={SvgAssets.startNewJourneyVIEW} width={120} height={100} />
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} style={styles.text}>
          {journey.startNewJourney}
        </AppText>
        <AppText type={TextType.SNORMAL} style={styles.text}>
          {journey.startNewJourneyDesc}
        </AppText>
      </View>
      {isSearching && <Spinner color={CurrentTheme.Theme.PRIMARYCOLOR} />}
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  explore: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 120,
    minHeight: 102,
    padding: 8,
    borderRadius: CARD_RADIUS,
    backgroundColor: ColorHelper(Theme.PRIMARYCOLOR).alpha(0.1).css(),
  },
  waiting: { height: 50, justifyContent: 'center' },
  primary: { color: Theme.PRIMARYCOLOR },
  start: {
    ...raisedCard,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 100,
    marginHorizontal: 16,
    marginVertical: 8,
    paddingHorizontal: 12,
  },
  texts: { flex: 1, gap: 4, paddingVertical: 12 },
  text: { color: Theme.TEXTCOLOR },
});
