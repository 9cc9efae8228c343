import type { Account } from './data/accounts.ts';
import type { Module } from './data/module.ts';
import { Refusal } from './router.ts';
import { seeded } from './seeded.ts';

const START = 250;

const balances = seeded(() => new Map<number, number>());

export const balanceOf = ({ userId }: Account): number => balances.now.get(userId) ?? START;

export function topUp(account: Account, amount: number): void {
  balances.now.set(account.userId, balanceOf(account) + amount);
}

/** Takes a module's price from the learner's wallet. */
export function pay(account: Account, { price = 0 }: Module): void {
  const left = balanceOf(account) - price;
  if (left < 0) throw new Refusal(402, 'WALLET_TOO_LOW', 'There is not enough in the wallet.');
  balances.now.set(account.userId, left);
}
