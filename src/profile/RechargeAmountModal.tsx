import { type ComponentRef, type Ref, useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { parseJson } from '../core/lib/parseJson';
import { plainDigits } from '../core/lib/plainDigits';
import type { AjaxFailure } from '../core/requests/AjaxCaller';
import { showFailureBriefly } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from '../ui/AppText';
import { AppTextInput } from '../ui/AppTextInput';
import { AppModalBox, type ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../ui/dialogs/BoxButton';
import { LoadingMask } from '../ui/LoadingMask';
import { textTypeStyle } from '../ui/textStyles';
import { useIsMounted } from '../ui/useIsMounted';
import { getPaymentUrl } from './walletRequests';

interface RechargeAmountModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  close: () => void;
  onClosed: () => void;
  /** Called with the address of the payment page. */
  onRedirect: (url: string | undefined, amount: string) => void;
}

const MAX_DIGITS = 10;
/** How long the dialog takes to close before the failure is shown, in milliseconds. */
const PAUSE = 1000;

/** Shows the server's message, or a general one if there is none. */
function showRechargeErrorMessage(failure: Partial<AjaxFailure> | undefined) {
  const { message } = parseJson(failure?.responseText) ?? {};
  showFailureBriefly(message || CurrentLanguage.Language.wallet.alert.paymentFailed);
}

/**
 * Turns the digits and decimal commas of other languages into a plain number. A comma before three digits
 * stays, because it may separate thousands; `isAmount` then refuses the text.
 */
const toAmount = (text: string) => plainDigits(text.trim()).replace(/[,٫](?=\d{1,2}$)/, '.');

const isAmount = (text: string) => /^\d+(\.\d+)?$/.test(text) && Number(text) > 0;

/** Asks how much the learner wants to add to the wallet. */
export function RechargeAmountModal({ forwardedRef, close, onClosed, onRedirect }: RechargeAmountModalProps) {
  const [amount, setAmount] = useState('');
  const [isSending, setSending] = useState(false);
  const isMounted = useIsMounted();
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  /** Replaced whenever the box has closed: a late reply then finds that nobody waits for it any more. */
  const opening = useRef({});

  const { wallet, common } = CurrentLanguage.Language;
  const wanted = toAmount(amount);

  const onPressProceedRecharge = async () => {
    const own = opening.current;
    const isLeft = () => !isMounted.current || own !== opening.current;
    setSending(true);
    try {
      const url = await getPaymentUrl(wanted);
      if (isLeft()) return;
      setAmount('');
      onRedirect(url, wanted);
    } catch (failure) {
      if (isLeft()) return;
      close();
      setTimeout(() => showRechargeErrorMessage(failure as AjaxFailure), PAUSE);
    }
    setSending(false);
  };

  return (
    <AppModalBox
      ref={forwardedRef}
      backButtonClose
      // Android opens no keyboard for a field that gets the focus before its window does.
      onOpened={() => PlatformHelper.isAndroidApp() && field.current?.focus()}
      onClosed={() => {
        opening.current = {};
        setSending(false);
        onClosed();
      }}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      {isSending ? (
        <LoadingMask text={wallet.fetchingView.redirectToPayment} style={styles.loading} />
      ) : (
        <>
          <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
            {wallet.rechargeAmount}
          </AppText>
          <AppTextInput
            ref={field}
            autoFocus={!PlatformHelper.isAndroidApp()}
            value={amount}
            onChangeText={setAmount}
            keyboardType="numeric"
            maxLength={MAX_DIGITS}
            placeholder=""
            accessibilityLabel={wallet.rechargeAmount}
            testID="recharge-amount"
            style={[textTypeStyle(TextType.LSEMIBOLD), styles.input]}
          />
          <View style={styles.buttons}>
            <BoxButton look="grey" title={common.cancelText} onPress={close} />
            <BoxButton
              look={isAmount(wanted) ? 'filled' : 'grey'}
              title={common.proceedText}
              disabled={!isAmount(wanted)}
              onPress={() => void onPressProceedRecharge()}
            />
          </View>
        </>
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '85%', maxWidth: 420, minHeight: 190, padding: 20, gap: 16 },
  loading: { backgroundColor: Theme.TRANSPARENT },
  title: { textAlign: 'center', color: Theme.TEXTCOLOR },
  input: {
    alignSelf: 'center',
    width: '70%',
    minHeight: 48,
    textAlign: 'center',
    color: Theme.TEXTCOLOR,
    borderBottomWidth: 2,
    borderColor: Theme.PRIMARYCOLOR,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  buttons: boxButtonRow,
});
