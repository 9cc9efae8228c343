import { type Ref, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { Module } from '../../models/module/Module';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { getCostInfoData, isBalanceInsufficient } from './getCostInfoData';
import { PriceTag } from './PriceTag';
import { RechargeAmountModal } from './RechargeAmountModal';
import { WalletButton } from './WalletButton';

interface CourseCostModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  module: Module;
  walletBalance: number;
  buyViaWallet: () => void;
  openPayment: (url: string | undefined, amount: string) => void;
}

/** Stands between the enrol button and the enrolment in a module that costs something. */
export function CourseCostModal(props: CourseCostModalProps) {
  const { forwardedRef, module, walletBalance, buyViaWallet, openPayment } = props;
  const box = useRef<ModalBoxHandle>(null);
  const recharge = useRef<ModalBoxHandle>(null);
  useImperativeHandle(
    forwardedRef,
    () => ({ open: () => box.current?.open(), close: () => box.current?.close() }),
    [],
  );

  const config = ApplicationSettingsHelper.getLearningWalletConfig;
  const isInsufficient = isBalanceInsufficient(module, walletBalance);
  const { wallet, common } = CurrentLanguage.Language;
  const close = () => box.current?.close();

  return (
    <AppModalBox ref={box} backdropColor={CurrentTheme.Theme.BLACK} style={styles.box}>
      <AppText type={TextType.MBOLD} numberOfLines={2} accessibilityRole="header" style={styles.name}>
        {module.name}
      </AppText>
      <View style={styles.rows}>
        {getCostInfoData(module, walletBalance, config).map(({ title, ...tag }) => (
          <View key={title} style={styles.row}>
            <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.title}>
              {title}
            </AppText>
            <PriceTag {...tag} isSmall={isInsufficient} />
          </View>
        ))}
      </View>
      <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.disclaimer}>
        {isInsufficient ? inOwnTerms(wallet.walletDisclaimerUnAllocated) : wallet.walletDisclaimer}
      </AppText>
      <View style={styles.buttons}>
        <WalletButton look="outlined" title={common.closeText} onPress={close} />
        {config.selfRechargeAllowed === true && (
          <WalletButton
            look="outlined"
            title={wallet.rechargeText}
            onPress={() => recharge.current?.open()}
          />
        )}
        <WalletButton
          look="filled"
          title={common.enroll}
          disabled={isInsufficient}
          onPress={() => {
            buyViaWallet();
            close();
          }}
        />
      </View>
      {config.selfRechargeAllowed === true && (
        <RechargeAmountModal
          forwardedRef={recharge}
          close={() => recharge.current?.close()}
          onRedirect={(url, amount) => {
            recharge.current?.close();
            close();
            openPayment(url, amount);
          }}
        />
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 440, padding: 20, gap: 16 },
  name: { textAlign: 'center', color: Theme.TEXTCOLOR },
  rows: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  disclaimer: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  buttons: { flexDirection: 'row', gap: 8 },
});
