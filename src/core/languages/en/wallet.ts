export const walletTexts = {
  alert: {
    paymentNotConfirmed:
      'Your payment isn’t confirmed yet. Your balance will show it once it is, so please don’t pay again.',
    paymentFailed: 'The payment didn’t go through. Please try again.',
    paymentUnderWay:
      'Your payment isn’t finished yet. If you leave now, the amount may not reach your wallet.',
    stay: 'Stay here',
    walletRechargeSuccessfully: 'Added to your wallet: %amountWithCurrency%',
  },
  currentWalletBalance: 'Current balance',
  emptyView: {
    noTransactionFound: 'No transactions this month.',
  },
  fetchingView: {
    loadingPaymentConfirmation: 'Confirming your payment…',
    redirectToPayment: 'Opening the payment page…',
  },
  moduleCost: '{term_module_1} cost',
  postEnrolment: 'Balance after enrolling',
  rechargeAmount: 'How much do you want to add?',
  rechargeText: 'Top up',
  selectMonth: 'Select month',
  totalWalletSpend: 'Total spent',
  unAllocated: 'Not enough',
  walletBalance: 'Wallet balance',
  walletDisclaimer: 'The cost is taken from your wallet when you enroll.',
  walletDisclaimerUnAllocated: 'Your balance doesn’t cover this {term_module_1} yet.',
  walletTransactionsText: 'Transactions',
};
