// Starts one platform's bundle as a phone would, signs in, loads every part of the app, sends it messages and opens
// every screen: node scripts/phones/check.mjs <platform> <bundle> <configuration>
import { readFileSync } from 'node:fs';
import { openScreens } from './openScreens.mjs';
import { startPhone } from './phone.mjs';
import { signIn, until } from './use.mjs';

const [platform, bundle, configuration] = process.argv.slice(2);
const manifest = JSON.parse(readFileSync(configuration, 'utf8'));
const { origin } = new URL(manifest.extra.SERVER);
const KEYBOARD = 300;

const start = () => startPhone({ platform, bundle, manifest });
const phone = start();
const { screen, failures, notices } = phone;

async function checkPushAddress(signIns) {
  const requests = await (await fetch(`${origin}/control/received?path=/main/api/account/*`)).json();
  const sent = requests.flatMap(({ body }) => body?.deviceNotificationId ?? []);
  const address = platform === 'ios' ? 'firebase-device' : 'android-device';
  if (sent.filter((given) => given === address).length !== signIns) {
    throw new Error(`The server got "${sent}" as the phone's push address.`);
  }
}

async function loadAllParts() {
  const { registry } = phone.exportsOf('registry');
  const tables = ['screens', 'rootScreens', 'widgets', 'fullScreenWidgets', 'players', 'overlays'];
  const rows = [...tables, 'mainTabs', 'homeTabs'].flatMap((name) => Object.values(registry[name]()));
  const loads = rows.map((row) => (typeof row === 'function' ? row : row.load)).filter(Boolean);
  const popups = registry.drawerEntries().flatMap(({ popup }) => popup ?? []);
  for (const load of [...loads, ...popups, ...registry.gallery()]) {
    if (!(await load())) throw new Error(`This loads nothing: ${load}`);
  }
  // Also loads the modules that services and screens import only when they need them.
  phone.loadAllModules();
}

/** Whether notices move above the keyboard. Only the phone's own events tell the app when that opens. */
async function checkKeyboard() {
  const { Snackbar } = phone.exportsOf('Snackbar');
  Snackbar.show({ text: 'Above the keyboard', duration: 'indefinite' });
  const room = () => screen.find('snackbar-place')?.props.paddingBottom;
  await until(phone, 'a notice', () => room() > 0);
  const before = room();
  phone.emit('KeyboardController::keyboardWillShow', { height: KEYBOARD, duration: 250, target: 1 });
  await until(phone, 'a notice above the keyboard', () => room() >= KEYBOARD);
  phone.emit('KeyboardController::keyboardDidHide', { height: 0, duration: 250, target: 1 });
  await until(phone, 'a notice at the foot again', () => room() === before);
  Snackbar.dismiss();
}

/** A background task has to show push messages without a text, on iPhones even while the app is in front. */
async function checkMessages() {
  const send = (body) =>
    phone.runTask('korval-background-message', {
      notification: null,
      data: { source: 'freshchat_user', conv_id: body, user_name: 'Ada', body, dataString: body },
    });
  const shows = (text) => () => notices.some(({ body }) => body === text);
  notices.length = 0;
  if (platform === 'ios') {
    send('true');
    await until(phone, 'a notice while the app is in front', shows('true'));
  }
  phone.emit('appStateDidChange', { app_state: 'background' });
  send('5');
  await until(phone, 'a notice in the background', shows('5'));
}

/** Logging out unregisters the phone for push messages: the next person has to register it again. */
async function changePerson() {
  phone.emit('appStateDidChange', { app_state: 'active' });
  phone.exportsOf('AppEvents').AppEvents.fire('user:logout');
  await signIn(phone, 'rosa');
  await checkPushAddress(2);
}

try {
  await signIn(phone, 'mila');
  await checkPushAddress(1);
  await checkKeyboard();
  await loadAllParts();
  await checkMessages();
  await changePerson();
  await checkMessages();
  failures.push(...(await openScreens(start, origin)));
} catch (error) {
  failures.push(error);
}
if (failures.length > 0) {
  console.log(`On the screen: ${screen.texts().join(' | ')}`);
  console.log(`Said: ${phone.said.slice(-20).join('\n')}`);
  for (const failure of failures) console.log(failure?.stack ?? String(failure));
}
process.exit(failures.length > 0 ? 1 : 0);
