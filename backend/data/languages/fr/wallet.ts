import type { Texts } from '../texts.ts';

export const wallet: Texts['wallet'] = {
  alert: {
    paymentNotConfirmed:
      'Votre paiement n’est pas encore confirmé. Il apparaîtra dans votre solde dès qu’il le sera. Ne payez donc pas une deuxième fois.',
    paymentFailed: 'Le paiement n’a pas abouti. Réessayez.',
    paymentUnderWay:
      'Votre paiement n’est pas encore terminé. Si vous quittez maintenant, le montant risque de ne pas arriver dans votre portefeuille.',
    stay: 'Rester ici',
    walletRechargeSuccessfully: 'Ajouté à votre portefeuille : %amountWithCurrency%',
  },
  currentWalletBalance: 'Solde actuel',
  emptyView: {
    noTransactionFound: 'Pas de transaction ce mois-ci.',
  },
  fetchingView: {
    loadingPaymentConfirmation: 'Confirmation de votre paiement…',
    redirectToPayment: 'Ouverture de la page de paiement…',
  },
  moduleCost: 'Coût du {term_module_1}',
  postEnrolment: 'Solde après l’inscription',
  rechargeAmount: 'Combien voulez-vous ajouter ?',
  rechargeText: 'Recharger',
  selectMonth: 'Choisir le mois',
  totalWalletSpend: 'Total dépensé',
  unAllocated: 'Insuffisant',
  walletBalance: 'Solde du portefeuille',
  walletDisclaimer: 'Le coût est prélevé sur votre portefeuille lors de l’inscription.',
  walletDisclaimerUnAllocated: 'Votre solde ne suffit pas encore pour ce {term_module_1}.',
  walletTransactionsText: 'Transactions',
};
