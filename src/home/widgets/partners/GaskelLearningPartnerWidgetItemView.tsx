import { memo } from 'react';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { openSearch } from '../../../search/openSearch';
import { AppBrowserHelper } from '../../../ui/AppBrowserHelper';
import { widgetCardStyles } from '../../../ui/cards/widgetCardStyles';
import { openLink } from '../../../ui/openLink';
import { AnimatedImage } from '../../../ui/pictures/AnimatedImage';
import { Touchable } from '../../../ui/Touchable';
import type { PartnerTile } from './requests';

function openTile({ navigateUrl, canOpenInAppBrowser, searchString }: PartnerTile, navigation: Navigation) {
  if (!navigateUrl) openSearch(searchString ?? '', navigation);
  else if (canOpenInAppBrowser ?? true) void AppBrowserHelper.openUrl(navigateUrl);
  else void openLink(navigateUrl);
}

interface GaskelLearningPartnerWidgetItemViewProps {
  partner: PartnerTile;
  navigation: Navigation;
}

/** A provider's logo on its own colour. */
export const GaskelLearningPartnerWidgetItemView = memo(function GaskelLearningPartnerWidgetItemView({
  partner,
  navigation,
}: GaskelLearningPartnerWidgetItemViewProps) {
  const backgroundColor = partner.backgroundColor || CurrentTheme.Theme.WHITE;
  return (
    <Touchable
      rippleInForeground
      onPress={() => openTile(partner, navigation)}
      accessibilityLabel={partner.searchString || partner.navigateUrl}
      style={[widgetCardStyles.card, styles.tile, { backgroundColor }]}
    >
      <AnimatedImage
        source={{ uri: partner.imageUrl }}
        thumbnail={ImageAssets.placeholderImage}
        resizeMode="contain"
        backgroundColor={backgroundColor}
        containerStyle={widgetCardStyles.image}
        style={widgetCardStyles.image}
      />
    </Touchable>
  );
});

const styles = AppStyleSheet.create({ tile: { width: 150, height: 75, overflow: 'hidden' } });
