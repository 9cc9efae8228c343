// Opens every screen. Each person opens those listed for them, on a phone of their own.
import { goHome, nothing, visits, widgetParams } from '../../e2e/screenParameters.ts';
import { pause, signIn } from './use.mjs';

const REST = 250;
const PATIENCE = 6_000;

/** Waits until the texts on the screen have stayed the same for a while. */
async function rest({ screen }) {
  const end = Date.now() + PATIENCE;
  let texts = '';
  for (let since = Date.now(); Date.now() - since < REST && Date.now() < end; await pause(25)) {
    const now = screen.texts().join();
    if (now !== texts) since = Date.now();
    texts = now;
  }
}

/** Returns a fault for each screen that throws an error, or says that something went wrong. */
async function openScreensOf(user, phone, origin) {
  await signIn(phone, user);
  await rest(phone);
  const { offeredScreens } = phone.exportsOf('offeredScreens');
  const { navigationRef } = phone.exportsOf('navigationRef');
  const { weSeemToBeLost, somethingIsBroken } =
    phone.exportsOf('CurrentLanguage').CurrentLanguage.Language.common.emptyView;
  const countFaults = () =>
    phone.screen.texts().filter((text) => [weSeemToBeLost, somethingIsBroken].includes(text)).length;
  const functions = { [nothing]: () => undefined, [goHome]: () => offeredScreens.open('HOME_VIEW') };
  const paramsOf = (params) =>
    phone.parse(
      JSON.stringify(params).replaceAll('{origin}', origin),
      (_, value) => functions[value] ?? value,
    );

  const faults = [];
  const screens = Object.entries(visits[user]).flatMap(([key, params]) =>
    key === 'MAXED_SINGLE_WIDGET_VIEW'
      ? offeredScreens.widgets().map((widget) => [key, { key: Number(widget), ...widgetParams[widget] }])
      : [[key, params]],
  );
  for (const [key, params] of screens) {
    const before = countFaults();
    offeredScreens.open(key, paramsOf(params));
    await rest(phone);
    const failures = phone.failures.splice(0).map((failure) => failure?.stack ?? String(failure));
    if (countFaults() > before) failures.push(phone.screen.texts().join(' | '));
    if (failures.length > 0) {
      faults.push(`${user}: ${key} ${JSON.stringify(params)}: ${failures.join('\n').slice(0, 1500)}`);
    }
    navigationRef.dispatch({ type: 'POP_TO_TOP' });
    await rest(phone);
  }
  return faults;
}

export async function openScreens(start, origin) {
  const faults = [];
  for (const user of Object.keys(visits)) faults.push(...(await openScreensOf(user, start(), origin)));
  return faults;
}
