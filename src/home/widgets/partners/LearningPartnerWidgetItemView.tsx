import { memo } from 'react';
import { View } from 'react-native';
import { LearningPartnerTables } from '../../../core/editions/LearningPartnerTables';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { moduleCountText } from '../../../modules/cards/moduleCountText';
import type { LearningPartner } from '../../../modules/lists/ExploreModulesDataHelper';
import { AppTag } from '../../../ui/AppTag';
import { AppText, TextType } from '../../../ui/AppText';
import { PictureOrPlaceholder } from '../../../ui/cards/PictureOrPlaceholder';
import { widgetCardStyles } from '../../../ui/cards/widgetCardStyles';
import { Touchable } from '../../../ui/Touchable';
import { textScale } from '../../../ui/textScale';
import { openPartnerSearch } from './openPartnerSearch';

const { Partners, LearningPartnerLogos } = LearningPartnerTables;

const builtInLogos = new Map(
  Object.entries(LearningPartnerLogos).map(([name, logo]) => [Partners[name as keyof typeof Partners], logo]),
);

const getLearningPartnerSpecificLogo = ({ partnerId, imageUrl }: LearningPartner) =>
  builtInLogos.get(partnerId as never) ?? imageUrl;

interface LearningPartnerWidgetItemViewProps {
  partner: LearningPartner;
  navigation: Navigation;
}

/** An outside provider of courses. A press searches for them. */
export const LearningPartnerWidgetItemView = memo(function LearningPartnerWidgetItemView(
  props: LearningPartnerWidgetItemViewProps,
) {
  const { partner, navigation } = props;
  return (
    <Touchable
      rippleInForeground
      disabled={!partner.partnerKeyword}
      onPress={() => openPartnerSearch(partner, navigation)}
      style={[widgetCardStyles.card, styles.card]}
    >
      <View style={widgetCardStyles.picture}>
        <PictureOrPlaceholder
          url={getLearningPartnerSpecificLogo(partner)}
          resizeMode="contain"
          containerStyle={widgetCardStyles.image}
          style={widgetCardStyles.image}
        />
      </View>
      <View style={styles.details}>
        <AppText type={TextType.BOLD} numberOfLines={3} style={styles.caption}>
          {partner.partnerCaption}
        </AppText>
        <AppTag
          text={moduleCountText(partner.moduleCount)}
          textType={TextType.SMEDIUM}
          textStyle={styles.countText}
          ctrStyle={styles.count}
        />
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { height: 93 + 132 * textScale() },
  details: { flex: 1, justifyContent: 'space-between', padding: 12 },
  caption: { color: Theme.TEXTCOLOR },
  count: { maxWidth: '100%', paddingVertical: 3, backgroundColor: Theme.TAGBG },
  countText: { color: Theme.TEXTCOLORTHREE },
});
