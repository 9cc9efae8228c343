import { keepAwake } from '../../platform/keepAwake';

let transfers = 0;

/** A phone that falls asleep breaks off what is on its way: until then, its screen stays on. */
export function whileAwake<Result>(transfer: Promise<Result>): Promise<Result> {
  const tag = `transfer ${++transfers}`;
  const isOn = keepAwake.on(tag);
  const end = () => void isOn.then(() => keepAwake.off(tag));
  transfer.then(end, end);
  return transfer;
}
