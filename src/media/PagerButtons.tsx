import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppImage } from '../ui/AppImage';
import { Touchable } from '../ui/Touchable';

interface PagerButtonsProps {
  onTurn: (step: 1 | -1) => void;
  hasPrevious: boolean;
  hasNext: boolean;
  previous?: ReactNode;
  next?: ReactNode;
}

const SIZE = 24;

/** One at each side; at an end without a further page there is none. */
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
          {previous ?? arrow(ImageAssets.backSVG)}
        </Touchable>
      ) : (
        <View />
      )}
      {hasNext && (
        <Touchable style={styles.button} onPress={() => onTurn(1)} accessibilityLabel={common.next}>
          {next ?? arrow(ImageAssets.rightArrowSVG)}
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
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
