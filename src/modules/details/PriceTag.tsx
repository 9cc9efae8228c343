import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppTag } from '../../ui/AppTag';
import { TextType } from '../../ui/AppText';
import { CachedImage } from '../../ui/pictures/CachedImage';

interface PriceTagProps {
  price: string;
  color?: string;
  showIcon?: boolean;
  isSmall?: boolean;
}

/** An amount in the wallet's currency. */
export function PriceTag({ price, color, showIcon = true, isSmall = false }: PriceTagProps) {
  const tint = color ?? CurrentTheme.Theme.COST_COLOR;
  const coin = ApplicationSettingsHelper.getLearningWalletConfig.currencyConfiguration?.currencyImage;
  return (
    <AppTag
      text={price}
      textType={isSmall ? TextType.XSBOLD : TextType.SBOLD}
      textStyle={{ color: tint }}
      customIcon={showIcon && coin ? <CachedImage source={{ uri: coin }} style={styles.coin} /> : null}
      ctrStyle={[styles.tag, { borderColor: tint }]}
    />
  );
}

const styles = AppStyleSheet.create({
  tag: { paddingVertical: 3, borderWidth: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  coin: { width: 16, height: 16 },
});
