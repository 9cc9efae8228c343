import { useWindowDimensions } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AnimatedImage } from '../../ui/pictures/AnimatedImage';
import type { PictureSource } from '../../ui/pictures/CachedImage';
import { useSideBySide } from '../sideBySide';

interface LoginLogoProps {
  source?: PictureSource;
  size?: number;
}

/** The logo in sign-in forms that draw it themselves. */
export const LoginLogo = ({ source = ImageAssets.LoginLogo, size = 180 }: LoginLogoProps) => (
  <AnimatedImage
    source={source}
    resizeMode="contain"
    backgroundColor="transparent"
    containerStyle={styles.logo}
    style={{ width: size, height: size }}
  />
);

/** A picture below the logo that explains it; only one partner has it. */
export function DescriptiveStrip({ logoKey }: { logoKey: string | undefined }) {
  const { width } = useWindowDimensions();
  const isBeside = useSideBySide();
  if (AppHelper.isInAppIntegration() || logoKey !== 'FutheisLogo') return null;
  return (
    <AnimatedImage
      source={ImageAssets.FutheisLogoDescriptive}
      resizeMode="contain"
      backgroundColor="transparent"
      containerStyle={styles.strip}
      style={{ width: isBeside ? width / 2 : width, height: 50 }}
    />
  );
}

const styles = AppStyleSheet.create({
  logo: { alignSelf: 'center', marginTop: 10 },
  strip: { alignSelf: 'center' },
});
