import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Module } from '../../models/module/Module';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Coins } from './Coins';
import type { WalletTransaction } from './requests';

/** An enrolment paid from the wallet, or a reward. */
export function WalletTransactionItem({ transaction }: { transaction: WalletTransaction }) {
  const { moduleName, moduleType, isComplete, rewardPoint, enrollmentCost } = transaction;
  const { common } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const kind = Module.mapModuleTypeToModuleName(moduleType);
  const isCredit = rewardPoint > 0;
  const color = isCredit ? Theme.SUCCESS : Theme.ALERT;
  // The mark (U+200E) keeps the minus in front of the number in right-to-left languages.
  const cost = enrollmentCost ? `\u200e-${enrollmentCost}` : '0';
  return (
    <View style={styles.row}>
      <View style={[styles.icon, { backgroundColor: color }]}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={isCredit ? ImageAssets.walletCredit : ImageAssets.walletDebit}
          size={20}
          tintColor={Theme.WHITE}
        />
      </View>
      <View style={styles.texts}>
        <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.name}>
          {moduleName}
        </AppText>
        <AppText type={TextType.XSNORMAL} style={styles.about}>
          {kind && `${kind} · `}
          <AppText
            type={TextType.XSSEMIBOLD}
            style={{ color: isComplete ? Theme.GREENBLUETWO : Theme.WARNING }}
          >
            {isComplete ? common.completedText : common.pending}
          </AppText>
        </AppText>
      </View>
      <Coins amount={isCredit ? String(rewardPoint) : cost} type={TextType.SEMIBOLD} color={color} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    marginHorizontal: 16,
    borderBottomWidth: 1,
    borderColor: Theme.PALEGREY,
  },
  icon: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  name: { color: Theme.TEXTCOLOR },
  about: { color: Theme.TEXTCOLORTWO },
});
