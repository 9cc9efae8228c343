import { type ComponentType, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { launchImage } from '../../platform/launchImage';
import { GestureRoot } from '../../ui/GestureRoot';
import { chooseEdition } from './chooseEdition';

interface EntryProps {
  /** A token handed over by an app that hosts this one. */
  authTokenKey?: string;
  [property: string]: unknown;
}

interface Launch {
  LaunchScreen: ComponentType<any>;
  initialUrl: string | null;
}

const LAUNCH_PAUSE = 1000;

launchImage.keep();

/** The first screen: it settles edition and theme before anything that draws in their colours is loaded. */
export function Entry(props: EntryProps) {
  const [launch, setLaunch] = useState<Launch | null>(null);
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    let isMounted = true;
    let retry: ReturnType<typeof setTimeout>;
    const start = async () => {
      const initialUrl = await chooseEdition();
      const pause = new Promise((resolve) => setTimeout(resolve, LAUNCH_PAUSE));
      const [{ LaunchScreen }] = await Promise.all([import('./LaunchScreen'), pause]);
      if (isMounted) setLaunch({ LaunchScreen, initialUrl });
    };
    start().catch(() => {
      // In a browser the code may not have arrived: ask again until it does.
      retry = setTimeout(() => isMounted && setAttempt(attempt + 1), LAUNCH_PAUSE);
    });
    return () => {
      isMounted = false;
      clearTimeout(retry);
    };
  }, [attempt]);

  useEffect(() => {
    if (launch) launchImage.hide();
  }, [launch]);

  return (
    <GestureRoot style={styles.full}>
      {launch ? (
        <launch.LaunchScreen {...props} initialUrl={launch.initialUrl} />
      ) : (
        <View style={styles.waiting}>
          <ActivityIndicator color="black" size="large" />
        </View>
      )}
    </GestureRoot>
  );
}

const styles = StyleSheet.create({
  full: { flex: 1 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
});
