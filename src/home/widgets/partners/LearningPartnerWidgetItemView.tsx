import { memo } from 'react';
import { View } from 'react-native';
import { LearningPartnerTables } from '../../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { LearningPartner } from '../../../modules/lists/ExploreModulesDataHelper';
import { AnimatedImage } from '../../../ui/AnimatedImage';
import { AppTag } from '../../../ui/AppTag';
import { AppText, TextType } from '../../../ui/AppText';
import { CachedImage } from '../../../ui/CachedImage';
import { Touchable } from '../../../ui/Touchable';
import { widgetCardStyles } from '../widgetCardStyles';
import { openPartnerSearch } from './openPartnerSearch';

const { Partners, LearningPartnerLogos } = LearningPartnerTables;

const builtInLogos = new Map(
  Object.entries(LearningPartnerLogos).map(([name, logo]) => [Partners[name as keyof typeof Partners], logo]),
);

const getLearningPartnerSpecificLogo = ({ partnerId, imageUrl }: LearningPartner) =>
  builtInLogos.get(partnerId as never) ?? imageUrl;

interface LearningPartnerWidgetItemViewProps {
  partner: LearningPartner;
  navigation: any;
}

/** A provider; a press looks for its courses. */
export const LearningPartnerWidgetItemView = memo(function LearningPartnerWidgetItemView(
  props: LearningPartnerWidgetItemViewProps,
) {
  const { partner, navigation } = props;
  const { partnerCaption, moduleCount = 0, partnerKeyword = '' } = partner;
  const { terms } = CurrentLanguage.Language;
  const term = CurrentLanguage.stringTemplateParser(moduleCount === 1 ? terms.module : terms.modules);
  const logo = getLearningPartnerSpecificLogo(partner);
  return (
    <Touchable
      rippleInForeground
      disabled={!partnerKeyword}
      onPress={() => openPartnerSearch(partner, navigation)}
      style={[widgetCardStyles.card, styles.card]}
    >
      <View style={widgetCardStyles.picture}>
        {logo ? (
          <AnimatedImage
            source={{ uri: logo }}
            thumbnail={ImageAssets.placeholderImage}
            resizeMode="contain"
            backgroundColor={CurrentTheme.Theme.WHITE}
            containerStyle={widgetCardStyles.image}
            style={widgetCardStyles.image}
          />
        ) : (
          <CachedImage source={ImageAssets.placeholderImage} style={widgetCardStyles.image} />
        )}
      </View>
      <View style={styles.details}>
        <AppText type={TextType.BOLD} numberOfLines={3} style={styles.caption}>
          {partnerCaption}
        </AppText>
        <AppTag
          text={`${moduleCount} ${term}`}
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
  card: { height: 225 },
  details: { flex: 1, justifyContent: 'space-between', padding: 12 },
  caption: { color: Theme.TEXTCOLOR },
  count: { maxWidth: '100%', paddingVertical: 3, backgroundColor: Theme.TAGBG },
  countText: { color: Theme.TEXTCOLORTHREE },
});
