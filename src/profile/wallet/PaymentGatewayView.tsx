import { useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CommonStyles, EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { deviceInfo } from '../../platform/device';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { useLeaveConfirmation } from '../../ui/useLeaveConfirmation';
import { WebPage } from '../../ui/WebPage';
import { confirmPayment, isPaymentResult } from '../walletRequests';

function resultText(result: 'paid' | 'failed' | 'unknown', amount: number | string): string {
  const { alert } = CurrentLanguage.Language.wallet;
  if (result === 'failed') return alert.paymentFailed;
  if (result === 'unknown') return alert.paymentNotConfirmed;
  const currency = AppHelper.getAppUser().getLearningWalletConfig.currencyConfiguration?.currencyName;
  return CurrentLanguage.stringTemplateParser(alert.walletRechargeSuccessfully, {
    amountWithCurrency: currency ? `${amount} ${currency.replace(/s$/, '')}s` : String(amount),
  });
}

function askToStay(leave: () => void) {
  const { common, wallet } = CurrentLanguage.Language;
  AppAlert.show({
    title: common.alert.leaveUnsavedTitle,
    message: wallet.alert.paymentUnderWay,
    positiveText: wallet.alert.stay,
    negativeText: common.leaveText,
    onNegative: leave,
    isCancelable: true,
  });
}

/** The payment provider's page. When the learner has paid, the platform's server knows whether it worked. */
export function PaymentGatewayView({ navigation, route }: ScreenProps<'PAYMENT_GATEWAY_SCREEN'>) {
  const { url, amount = '', onGoBack } = route.params ?? {};
  const [showLoader, setShowLoader] = useState(false);
  const hasEnded = useRef(false);
  // Ask before leaving, as browsers always show Back: payments reach the wallet only through this screen.
  const letGo = useLeaveConfirmation(deviceInfo.isBrowser && Boolean(url), askToStay);

  const finish = async (resultUrl: string) => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    setShowLoader(true);
    const result = await confirmPayment(resultUrl);
    AppAlert.show({ message: resultText(result, amount) });
    onGoBack?.();
    letGo();
    closeOwnScreen(navigation);
  };

  const { fetchingView } = CurrentLanguage.Language.wallet;
  if (!url) {
    return (
      <AppEmptyDataView
        isSVG
        icon={SvgAssets.pugVIEW}
        width={EMPTY_VIEW_SVG_WIDTH}
        height={EMPTY_VIEW_SVG_HEIGHT}
        text={CurrentLanguage.Language.common.emptyView.sorryWeAreLost}
      />
    );
  }
  if (showLoader) return <LoadingMask text={fetchingView.loadingPaymentConfirmation} />;
  return (
    <AppKeyboardAvoidingView style={CommonStyles.flex}>
      <WebPage
        leavesNoCookies
        bounces={false}
        url={url}
        loadingText={fetchingView.redirectToPayment}
        allowNavigation={(next) => {
          if (!isPaymentResult(next)) return true;
          void finish(next);
          return false;
        }}
        onPlaceChange={(place) => isPaymentResult(place.url) && void finish(place.url)}
        testID="payment-page"
      />
    </AppKeyboardAvoidingView>
  );
}
