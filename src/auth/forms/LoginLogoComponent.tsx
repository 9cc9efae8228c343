import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AnimatedImage } from '../../ui/pictures/AnimatedImage';
import { LogoCircle } from '../LogoCircle';

const MAX_WIDTH = 250;
const MARGIN = 60;

/** An organisation's logo in a white circle, over a band in its colour. */
export function LoginLogoComponent({ logoUrl }: { logoUrl?: string }) {
  const { width, height } = useWindowDimensions();
  const size = Math.min(MAX_WIDTH, Math.floor(Math.min(width, height) / 2));
  // Small enough for the logo's corners to stay inside the circle.
  const inner = Math.min(size - MARGIN, Math.floor(size * 0.7));
  return (
    <View style={[styles.band, { backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR }]}>
      <LogoCircle size={size}>
        <AnimatedImage
          source={logoUrl ? { uri: logoUrl } : ImageAssets.LoginLogo}
          resizeMode="contain"
          backgroundColor={CurrentTheme.Theme.WHITE}
          style={{ width: inner, height: inner }}
        />
      </LogoCircle>
    </View>
  );
}

const styles = AppStyleSheet.create({
  band: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
