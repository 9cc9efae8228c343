import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';
import { CARD_RADIUS } from '../../ui/raisedCard';

/** Covers a card that cannot be used, and catches all touches. */
export const LockedCover = () => (
  <View style={[StyleSheet.absoluteFill, styles.cover]}>
    <View style={styles.disc}>
      <AppImage
        fontIcon
        source={ImageAssets.lockSVG}
        size={22}
        tintColor={CurrentTheme.Theme.ALERT}
        accessibilityLabel={CurrentLanguage.Language.common.lockedText}
      />
    </View>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  cover: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CARD_RADIUS,
    backgroundColor: Theme.DASHBOARD_GRADIENT,
  },
  disc: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
  },
});
