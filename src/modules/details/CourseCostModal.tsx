import { type Ref, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { Module } from '../../models/module/Module';
import { RechargeAmountModal } from '../../profile/RechargeAmountModal';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../ui/dialogs/BoxButton';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { getCostInfoData, isBalanceInsufficient } from './getCostInfoData';
import { PriceTag } from './PriceTag';

interface CourseCostModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  module: Module;
  walletBalance: number;
  onOpen: () => void;
  buyViaWallet: () => void;
  openPayment: (url: string | undefined, amount: string) => void;
}

/** Shows the price of a module and the learner's balance before they enrol. */
export function CourseCostModal(props: CourseCostModalProps) {
  const { forwardedRef, module, walletBalance, onOpen, buyViaWallet, openPayment } = props;
  const box = useOwnBox(forwardedRef);
  const recharge = useRef<ModalBoxHandle>(null);
  /** The dialog that opens after the current one has closed: two at once would cover each other. */
  const next = useRef<ModalBoxHandle | null>(null);
  const openNext = () => {
    next.current?.open();
    next.current = null;
  };

  const config = ApplicationSettingsHelper.getLearningWalletConfig;
  const isInsufficient = isBalanceInsufficient(module, walletBalance);
  const { wallet, common } = CurrentLanguage.Language;
  const close = () => box.current?.close();

  return (
    <>
      <AppModalBox
        ref={box}
        onOpen={onOpen}
        onClosed={openNext}
        backdropColor={CurrentTheme.Theme.BLACK}
        style={styles.box}
      >
        <ScrollView bounces={false} style={styles.scroll} contentContainerStyle={styles.content}>
          <AppText type={TextType.MBOLD} accessibilityRole="header" style={styles.name}>
            {module.name}
          </AppText>
          <View style={styles.rows}>
            {getCostInfoData(module, walletBalance, config).map(({ title, ...tag }) => (
              <View key={title} style={styles.row}>
                <AppText type={TextType.SNORMAL} style={styles.title}>
                  {title}
                </AppText>
                <PriceTag {...tag} isSmall={isInsufficient} />
              </View>
            ))}
          </View>
          <AppText type={TextType.SNORMAL} style={styles.disclaimer}>
            {isInsufficient ? fillTerms(wallet.walletDisclaimerUnAllocated) : wallet.walletDisclaimer}
          </AppText>
        </ScrollView>
        <View style={styles.buttons}>
          <BoxButton look="outlined" title={common.closeText} onPress={close} />
          {config.selfRechargeAllowed === true && (
            <BoxButton
              look="outlined"
              title={wallet.rechargeText}
              onPress={() => {
                next.current = recharge.current;
                close();
              }}
            />
          )}
          <BoxButton
            look={isInsufficient ? 'grey' : 'filled'}
            title={common.enroll}
            disabled={isInsufficient}
            onPress={() => {
              buyViaWallet();
              close();
            }}
          />
        </View>
      </AppModalBox>
      {config.selfRechargeAllowed === true && (
        <RechargeAmountModal
          forwardedRef={recharge}
          close={() => {
            next.current = box.current;
            recharge.current?.close();
          }}
          onClosed={openNext}
          onRedirect={(url, amount) => {
            recharge.current?.close();
            openPayment(url, amount);
          }}
        />
      )}
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 440, maxHeight: '92%', padding: 20, gap: 16 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 16 },
  name: { textAlign: 'center', color: Theme.TEXTCOLOR },
  rows: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  disclaimer: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  buttons: boxButtonRow,
});
