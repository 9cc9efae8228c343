import { Component, type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { commonTexts } from '../../core/languages/en/common';
import { buildSettings } from '../../platform/buildSettings';
import { launchImage } from '../../platform/launchImage';
import { restart } from '../../platform/restart';
import { followTimeZone } from '../../platform/timeZone';
import { GestureRoot } from '../../ui/GestureRoot';
import { chooseEdition } from './chooseEdition';
import { settleDirection } from './settleDirection';

interface EntryProps {
  /** A sign-in token from an app that hosts this one. */
  authTokenKey?: string;
  [property: string]: unknown;
}

interface Launch {
  LaunchScreen: ComponentType<any>;
  initialUrl: string | null;
}

const LAUNCH_PAUSE = 1000;
const UPDATE_PATIENCE = 10_000;

launchImage.keep();
// Must listen for the app's return before all others do: they read the clock, and need the current time zone.
followTimeZone();

async function start(): Promise<Launch> {
  await settleDirection();
  const initialUrl = await chooseEdition();
  const pause = new Promise((resolve) => setTimeout(resolve, LAUNCH_PAUSE - launchImage.shownFor()));
  const [{ LaunchScreen }] = await Promise.all([import('./LaunchScreen'), pause]);
  return { LaunchScreen, initialUrl };
}

async function report(error: unknown) {
  console.error('The app cannot go on.', error);
  const { LogHelper } = await import('../../core/telemetry/LogHelper');
  await LogHelper.logError({ error, componentName: 'Entry' });
}

/** A release that came over the air may itself be what fails: a newer one is tried first. */
async function startAgain() {
  if (buildSettings.UPDATE_URL) {
    try {
      const { updates } = await import('../../platform/updates');
      const tooLate = new Promise<void>((resolve) => setTimeout(resolve, UPDATE_PATIENCE));
      if (await Promise.race([updates.check(), tooLate])) {
        await updates.download();
        await updates.apply();
        return;
      }
    } catch {
      // Without a connection, only the same release is left.
    }
  }
  await restart();
}

/** Uses only plain parts: the app's theme, fonts and buttons may not have loaded. */
const StartFailed = ({ onRetry }: { onRetry: () => void }) => (
  <View style={styles.waiting}>
    <Text style={styles.text}>{commonTexts.alert.somethingWentWrong}</Text>
    <Pressable accessibilityRole="button" onPress={onRetry} style={styles.button}>
      <Text style={styles.label}>{commonTexts.retryText}</Text>
    </Pressable>
  </View>
);

/** Without it, a fault in anything drawn over the screens, such as a pop-up, would leave an empty page. */
class FaultBoundary extends Component<{ onFault: (error: unknown) => void; children: ReactNode }> {
  override state = { hasFault: false };

  static getDerivedStateFromError() {
    return { hasFault: true };
  }

  override componentDidCatch(error: unknown) {
    this.props.onFault(error);
  }

  override render() {
    return this.state.hasFault ? null : this.props.children;
  }
}

/** The first component. It sets edition and theme before it loads anything that uses their colours. */
export function Entry(props: EntryProps) {
  const [launch, setLaunch] = useState<Launch | null>(null);
  const [hasFailed, setFailed] = useState(false);

  const fail = (error: unknown) => {
    setLaunch(null);
    setFailed(true);
    // The code that writes the log may be missing, too.
    report(error).catch(() => undefined);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the app starts once
  useEffect(() => {
    start().then(setLaunch, fail);
  }, []);

  useEffect(() => {
    if (launch || hasFailed) launchImage.hide();
  }, [launch, hasFailed]);

  const retry = () => {
    setFailed(false);
    startAgain().catch(fail);
  };

  return (
    <GestureRoot style={styles.full}>
      {launch && (
        <FaultBoundary onFault={fail}>
          <launch.LaunchScreen {...props} initialUrl={launch.initialUrl} />
        </FaultBoundary>
      )}
      {hasFailed && <StartFailed onRetry={retry} />}
      {!launch && !hasFailed && (
        <View style={styles.waiting}>
          <ActivityIndicator color="black" size="large" />
        </View>
      )}
    </GestureRoot>
  );
}

const styles = StyleSheet.create({
  full: { flex: 1 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, backgroundColor: 'white' },
  text: { marginHorizontal: 24, fontSize: 16, textAlign: 'center', color: 'black' },
  button: {
    minWidth: 140,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 22,
    borderColor: 'black',
  },
  label: { fontSize: 16, fontWeight: '600', color: 'black' },
});
