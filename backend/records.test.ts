// @vitest-environment node
import { expect, it } from 'vitest';
import { findAccount } from './data/accounts.ts';
import { moduleById, modules } from './data/catalogue.ts';
import { LiveProvider } from './data/module.ts';
import { beginClass, moduleRecord } from './records.ts';

const PUBLISHED = 2;

it('has a class of the platform run only once its teacher has opened it', () => {
  const mila = findAccount('mila')!;
  const runningClasses = () =>
    modules
      .filter(({ session }) => session && (session.provider ?? LiveProvider.CLASSIC) === LiveProvider.CLASSIC)
      .filter(({ session }) => session!.startsIn >= 0)
      .filter((one) => moduleRecord(one, mila).moduleState === PUBLISHED)
      .map(({ moduleId }) => moduleId);
  expect(runningClasses()).toEqual([]);
  beginClass(moduleById(1215)!);
  expect(runningClasses()).toEqual([1215]);
});
