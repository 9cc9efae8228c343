import { keepAwake } from '../../platform/keepAwake';

let transfers = 0;

/** Keeps the phone's screen on during a transfer, because a phone that falls asleep would stop it. */
export function withKeepAwake<Result>(transfer: Promise<Result>): Promise<Result> {
  const tag = `transfer ${++transfers}`;
  const isOn = keepAwake.on(tag);
  const end = () => void isOn.then(() => keepAwake.off(tag));
  transfer.then(end, end);
  return transfer;
}
