import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppText, type TextType } from '../../ui/AppText';
import { CachedImage } from '../../ui/pictures/CachedImage';

interface CoinsProps {
  amount: number | string;
  type: TextType;
  color: string;
}

/** An amount, with the symbol of the organisation's currency in front. */
export function Coins({ amount, type, color }: CoinsProps) {
  const coin = AppHelper.getAppUser().getLearningWalletConfig.currencyConfiguration?.currencyImage;
  return (
    <View style={styles.row}>
      {coin ? <CachedImage source={{ uri: coin }} style={styles.coin} /> : null}
      <AppText type={type} style={{ color }}>
        {amount}
      </AppText>
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  coin: { width: 20, height: 20 },
});
