import { type Account, accounts } from './data/accounts.ts';
import type { Module } from './data/module.ts';
import { completedOn, learnerOf, modulesOf } from './learning.ts';
import { Refusal } from './router.ts';
import { seeded } from './seeded.ts';

const START = 250;
const REWARD = 20;

/** What the learner paid for modules, and the rewards for completing some of them. */
export const transactionsOf = (me: Account) =>
  modulesOf(me).flatMap((module) => {
    const { moduleId, moduleType, name } = module;
    const enrolment = learnerOf(me).enrolments.get(moduleId);
    if (!enrolment) return [];
    const { cost, enrolledOn } = enrolment;
    const doneOn = completedOn(module, me);
    const record = { moduleId, moduleType, moduleName: name, isComplete: doneOn !== null };
    return [
      ...(cost > 0 ? [{ ...record, on: enrolledOn, rewardPoint: 0, enrollmentCost: cost }] : []),
      ...(doneOn && moduleId % 4 === 0
        ? [{ ...record, on: doneOn, rewardPoint: REWARD, enrollmentCost: 0 }]
        : []),
    ];
  });

const sumOfTransactions = (me: Account) =>
  transactionsOf(me).reduce((sum, { rewardPoint, enrollmentCost }) => sum + rewardPoint - enrollmentCost, 0);

/** Coins paid in, by person. At first, they bring everybody's balance to START. */
const topUps = seeded(
  () => new Map(accounts.now.map((account) => [account.userId, START - sumOfTransactions(account)])),
);

const toppedUp = ({ userId }: Account) => topUps.now.get(userId) ?? START;

export const balanceOf = (account: Account): number => toppedUp(account) + sumOfTransactions(account);

export function topUp(account: Account, amount: number): void {
  topUps.now.set(account.userId, toppedUp(account) + amount);
}

export function checkBalance(account: Account, { price = 0 }: Module): void {
  if (price > balanceOf(account)) {
    throw new Refusal(402, 'WALLET_TOO_LOW', 'There is not enough in the wallet.');
  }
}
