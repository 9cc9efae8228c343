import type { Texts } from '../texts.ts';

export const wallet: Texts['wallet'] = {
  alert: {
    paymentNotConfirmed: 'لم يتأكد دفعك بعد. سيظهر في رصيدك فور تأكيده، فلا تدفع مرة أخرى.',
    paymentFailed: 'لم تنجح عملية الدفع. حاول مرة أخرى.',
    paymentUnderWay: 'لم يكتمل دفعك بعد. إذا غادرت الآن، فقد لا يصل المبلغ إلى محفظتك.',
    stay: 'البقاء هنا',
    walletRechargeSuccessfully: 'أُضيف إلى محفظتك: %amountWithCurrency%',
  },
  currentWalletBalance: 'الرصيد الحالي',
  emptyView: {
    noTransactionFound: 'لا توجد معاملات هذا الشهر.',
  },
  fetchingView: {
    loadingPaymentConfirmation: 'جارٍ تأكيد الدفع…',
    redirectToPayment: 'جارٍ فتح صفحة الدفع…',
  },
  moduleCost: 'تكلفة ال{term_module_1}',
  postEnrolment: 'الرصيد بعد التسجيل',
  rechargeAmount: 'كم تريد أن تضيف؟',
  rechargeText: 'تعبئة الرصيد',
  selectMonth: 'اختيار الشهر',
  totalWalletSpend: 'مجموع الإنفاق',
  unAllocated: 'غير كافٍ',
  walletBalance: 'رصيد المحفظة',
  walletDisclaimer: 'تُخصم التكلفة من محفظتك عند التسجيل.',
  walletDisclaimerUnAllocated: 'لا يكفي رصيدك لل{term_module_1} بعد.',
  walletTransactionsText: 'المعاملات',
};
