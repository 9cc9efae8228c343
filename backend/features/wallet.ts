import { badRequest, html, notFound, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute, signedInAccount } from '../sessions.ts';
import { balanceOf, topUp, transactionsOf } from '../wallet.ts';
import { webPage } from '../web/webPage.ts';

interface Payment {
  userId: number;
  amount: number;
  state: 'open' | 'paid' | 'booked';
}

const payments = seeded(() => new Map<string, Payment>());
const RESULT = '/main/api/payment/processinstamojoresponse';

function paymentOf(id: string | null): Payment {
  const payment = payments.now.get(id ?? '');
  if (!payment) throw notFound('This payment');
  return payment;
}

const paymentPage = (id: string, { amount }: Payment) =>
  webPage(
    'Top up your wallet',
    `<article><p>Amount</p><h1>${amount}</h1></article>
    <button id="pay">Pay now</button><button id="cancel" class="quiet">Cancel payment</button>`,
    {
      intro: 'Stands in for the payment provider’s page.',
      script: `
        const leave = () => location.assign('${RESULT}?payment_id=${id}');
        addEventListener('DOMContentLoaded', () => {
          document.getElementById('cancel').onclick = leave;
          document.getElementById('pay').onclick = () => fetch('/web/payment/${id}', { method: 'POST' }).then(leave);
        });`,
    },
  );

/** The learner’s coins, and buying more of them. */
export const walletRoutes = [
  memberRoute('GET', '/main/api/user/getLearnerWalletHighlights', (_, me) => {
    const transactions = transactionsOf(me);
    return {
      closingBalance: balanceOf(me),
      debit: transactions.reduce((sum, { enrollmentCost }) => sum + enrollmentCost, 0),
      firstTransactionDate: transactions.map(({ on }) => on).sort()[0] ?? null,
    };
  }),
  memberRoute('GET', '/main/api/user/getMonthlyLearningWalletReport', ({ query }, me) => {
    const [from, to] = [query.get('fromDate') ?? '', query.get('toDate') ?? ''];
    if (!from || !to) throw badRequest('The month is missing.');
    const isWithin = (day: string) => from <= day && day <= to;
    const found = transactionsOf(me).filter(({ on }) => isWithin(on.slice(0, 10)));
    return [{ moduleEnrollmentRecords: found.sort((one, other) => other.on.localeCompare(one.on)) }];
  }),

  memberRoute('POST', '/main/api/payment/redirecttopayment', ({ body }, me) => {
    const amount = Number(body.Amount);
    if (!(amount > 0)) throw badRequest('Please enter an amount above zero.');
    const id = crypto.randomUUID();
    payments.now.set(id, { userId: me.userId, amount, state: 'open' });
    return { redirectUrl: `{origin}/web/payment/${id}` };
  }),
  route('GET', '/web/payment/:id', ({ params }) => html(paymentPage(params.id, paymentOf(params.id)))),
  route('POST', '/web/payment/:id', ({ params }) => {
    const payment = paymentOf(params.id);
    if (payment.state === 'open') payment.state = 'paid';
    return true;
  }),
  // The payment page leads here without a session: it gets a page to wait on until the app asks.
  route('GET', RESULT, (call) => {
    const me = signedInAccount(call);
    if (!me) return html(webPage('One moment …', ''));
    const payment = paymentOf(call.query.get('payment_id'));
    if (payment.userId !== me.userId) throw notFound('This payment');
    if (payment.state === 'open') return { status: 'failed' };
    if (payment.state === 'paid') topUp(me, payment.amount);
    payment.state = 'booked';
    return { status: 'success' };
  }),
];
