import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppImage } from '../../../ui/pictures/AppImage';
import { CachedImage, type PictureSource } from '../../../ui/pictures/CachedImage';

interface ModulePictureProps {
  /** Undefined while the address is still being looked up. */
  url: string | undefined;
  /** Shown for modules without a picture, and for pictures that fail to load. */
  poster: PictureSource;
  isLocked?: boolean;
  resizeMode?: 'cover' | 'contain';
  style?: StyleProp<ViewStyle>;
}

export function ModulePicture({ url, poster, isLocked, resizeMode = 'cover', style }: ModulePictureProps) {
  const [failed, setFailed] = useState('');
  const own = url && url !== failed ? { uri: url } : undefined;
  return (
    <View style={[styles.frame, style]}>
      {url !== undefined && (
        <CachedImage
          source={own ?? poster}
          resizeMode={own ? resizeMode : 'cover'}
          transition={150}
          style={StyleSheet.absoluteFill}
          onError={() => own && setFailed(own.uri)}
        />
      )}
      {isLocked && (
        <View style={styles.lock}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.lockSVG}
            size={18}
            tintColor={CurrentTheme.Theme.WHITE}
          />
        </View>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  frame: { overflow: 'hidden', backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  lock: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.OVERLAY_BACKGROUND_COLOR,
  },
});
