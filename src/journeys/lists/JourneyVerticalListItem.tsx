import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { Journey } from '../Journey';
import { isDripJourney } from '../journeyRules';
import { getJourneyTagColor } from '../journeyTexts';
import { type CopyHint, JourneyCopyIcon } from './JourneyCopyIcon';

interface JourneyVerticalListItemProps {
  journey: Journey;
  onPress: () => void;
  isStandardJourney?: boolean;
  hint?: CopyHint;
}

/** One journey of the list, with the order in which its items are taken and the learner's progress. */
export const JourneyVerticalListItem = memo(function JourneyVerticalListItem(
  props: JourneyVerticalListItemProps,
) {
  const { journey, onPress, isStandardJourney = false, hint } = props;
  const { backgroundColor, textColor } = getJourneyTagColor(journey.journeyStatus) ?? getJourneyTagColor(1)!;
  const type = isDripJourney(journey)
    ? CurrentLanguage.Language.journey.drip
    : journey.getJourneyAsNeededFlowText();
  return (
    <Touchable onPress={onPress} accessibilityLabel={journey.name} style={styles.card}>
      <View style={styles.line}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.name}>
          {journey.name}
        </AppText>
        <JourneyCopyIcon journeyId={journey.journeyId} hint={hint} />
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.rightArrowSVG}
          size={12}
          tintColor={CurrentTheme.Theme.MODAL_BACKDROP_COLOR}
        />
      </View>
      <View style={styles.line}>
        <View style={styles.type}>
          {isStandardJourney && (
            <>
              <AppText type={TextType.XSNORMAL} numberOfLines={2} style={styles.label}>
                {fillTerms(CurrentLanguage.Language.journey.journeyType)}
              </AppText>
              <AppText type={TextType.SMEDIUM} numberOfLines={2} style={styles.value}>
                {type}
              </AppText>
            </>
          )}
        </View>
        <AppTag
          text={Journey.getMobileJourneyStatusText(journey.journeyStatus)}
          textType={TextType.XSMEDIUM}
          textStyle={{ color: textColor }}
          ctrStyle={[styles.status, { backgroundColor, borderColor: backgroundColor }]}
        />
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, gap: 10, marginHorizontal: 16, marginTop: 12, padding: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, color: Theme.BLACK },
  type: { flex: 1, gap: 2 },
  label: { color: Theme.TEXTCOLORTWO },
  value: { color: Theme.TEXTCOLOR },
  status: { alignSelf: 'flex-end', paddingVertical: 2, borderWidth: 1 },
});
