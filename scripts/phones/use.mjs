// Steps that several checks share: waiting, and signing in.
const PATIENCE = 6_000;

export const pause = (time) => new Promise((resolve) => setTimeout(resolve, time));

export async function until({ failures }, goal, isReached) {
  const end = Date.now() + PATIENCE;
  while (!isReached()) {
    if (failures.length > 0 || Date.now() > end) throw new Error(`It did not get to this: ${goal}`);
    await pause(20);
  }
}

export async function signIn(phone, user) {
  const { screen } = phone;
  const isOff = () => screen.find('login-button').props.accessibilityState?.disabled;
  await until(phone, 'a login form', () => screen.find('login-button'));
  screen.type('username', user);
  screen.type('password', 'Learn-1234');
  await until(phone, 'a button to sign in with', () => screen.textOf('username') === user && !isOff());
  screen.press('login-button');
  await until(phone, 'the home', () => screen.texts().includes(`${user}@nordwind.example`));
}
