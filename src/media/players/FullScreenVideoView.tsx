import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ColorBelowPage } from '../../ui/bottomPadding';
import { VideoView } from './VideoView';

export function FullScreenVideoView({ route }: { route: { params?: { url?: string } } }) {
  const url = route.params?.url;
  return (
    <View style={styles.screen}>
      {url ? <VideoView url={url} /> : null}
      <ColorBelowPage color={Theme.BLACK} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BLACK },
});
