import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../pictures/AppImage';
import { Touchable } from '../Touchable';

interface PagerButtonsProps {
  onTurn: (step: 1 | -1) => void;
  hasPrevious: boolean;
  hasNext: boolean;
  previous?: ReactNode;
  next?: ReactNode;
}

const SIZE = 24;

/** The "previous" and "next" buttons at the sides of a pager. Each shows only if there is such a page. */
export function PagerButtons({ onTurn, hasPrevious, hasNext, previous, next }: PagerButtonsProps) {
  const { common, quizRevamp } = CurrentLanguage.Language;
  const arrow = (source: string) => (
    <AppImage
      fontIcon
      renderOnlyIcon
      directionSense
      source={source}
      size={SIZE}
      tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
    />
  );
  return (
    <View style={styles.buttons}>
      {hasPrevious ? (
        <Touchable style={styles.button} onPress={() => onTurn(-1)} accessibilityLabel={quizRevamp.prev}>
          <View style={styles.ground}>{previous ?? arrow(ImageAssets.backiOSSVG)}</View>
        </Touchable>
      ) : (
        <View />
      )}
      {hasNext && (
        <Touchable style={styles.button} onPress={() => onTurn(1)} accessibilityLabel={common.next}>
          <View style={styles.ground}>{next ?? arrow(ImageAssets.rightArrowSVG)}</View>
        </Touchable>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  buttons: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  button: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  // A dark circle keeps the arrow readable on any picture.
  ground: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CurrentTheme.Theme.LOADER_BG,
  },
});
