import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AnimatedImage } from '../../ui/AnimatedImage';

const MOST_WIDTH = 250;
const MARGIN = 60;

/** An organisation's logo in a white circle, over a band in its colour. */
export function LoginLogoComponent({ logoUrl }: { logoUrl?: string }) {
  const { width } = useWindowDimensions();
  const size = Math.min(MOST_WIDTH, Math.floor(width / 2));
  const inner = size - MARGIN;
  return (
    <View style={[styles.band, { backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR }]}>
      <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }]}>
        <AnimatedImage
          source={logoUrl ? { uri: logoUrl } : ImageAssets.LoginLogo}
          resizeMode="contain"
          backgroundColor={CurrentTheme.Theme.WHITE}
          style={{ width: inner, height: inner }}
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  band: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.BLACK,
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: 0.12,
    shadowRadius: 16,
    elevation: 6,
  },
});
