import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { readableOn } from '../../core/theme/readableOn';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { SVGView } from '../../ui/pictures/SVGView';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { Journey } from '../Journey';
import { getJourneyStatusColor } from '../journeyTexts';
import { JourneyCopyIcon } from './JourneyCopyIcon';

interface JourneyHorizontalListItemProps {
  journey: Journey;
  index: number;
  onPress: () => void;
  /** True in a horizontal strip; otherwise the card fills its grid column. */
  horizontal?: boolean;
}

const vehicles = [SvgAssets.cycleVIEW, SvgAssets.motorCycleVIEW, SvgAssets.carVIEW, SvgAssets.carTwoVIEW];

/** A journey that is still to be finished. */
export const JourneyHorizontalListItem = memo(function JourneyHorizontalListItem(
  props: JourneyHorizontalListItemProps,
) {
  const { journey, index, onPress, horizontal = true } = props;
  const ground = getJourneyStatusColor(journey.journeyStatus) ?? CurrentTheme.Theme.ALERT;
  return (
    <Touchable
      rippleInForeground
      onPress={onPress}
      accessibilityLabel={journey.name}
      style={[styles.card, horizontal ? styles.inRow : styles.inGrid]}
    >
      <View style={styles.line}>
        <AppText type={TextType.BOLD} numberOfLines={3} lineHeight={18} style={styles.name}>
          {journey.name}
        </AppText>
        <View style={styles.side}>
          <JourneyCopyIcon journeyId={journey.journeyId} />
          <SVGView
            source={vehicles[index % vehicles.length]}
            width={44}
            height={36}
            containerStyle={styles.mirrored}
          />
        </View>
      </View>
      <View style={[styles.line, styles.foot]}>
        <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.flow}>
          {journey.getJourneyAsNeededFlowText() ?? ''}
        </AppText>
        <AppTag
          text={Journey.getMobileJourneyStatusText(journey.journeyStatus)}
          textType={TextType.XSMEDIUM}
          textStyle={{ color: readableOn(ground) }}
          ctrStyle={[styles.status, { backgroundColor: ground }]}
        />
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, minHeight: 110, padding: 12 },
  inRow: { width: 220 },
  inGrid: { width: '100%', flexGrow: 1 },
  line: { flexDirection: 'row', gap: 8 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  side: { alignItems: 'flex-end', gap: 6 },
  mirrored: { transform: [{ scaleX: -1 }] },
  foot: { flexWrap: 'wrap', alignItems: 'center', rowGap: 4, marginTop: 'auto' },
  flow: { flexGrow: 1, color: Theme.TEXTCOLORTWO },
  status: { paddingVertical: 2, paddingHorizontal: 8 },
});
