import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AnimatedView, type AnimatedViewHandle } from '../../ui/AnimatedView';
import { AppText, TextType } from '../../ui/AppText';
import { progressProps } from '../../ui/progressProps';

interface FlashcardImageItemLoadingViewProps {
  totalNoOfItemsToLoad: number;
  totalNoOfItemsLoaded: number;
}

const FADE_IN = 350;
const FADE_OUT = 600;

/** Covers a card until its pictures are loaded. The learner can still swipe to the next card. */
export function FlashcardImageItemLoadingView(props: FlashcardImageItemLoadingViewProps) {
  const { totalNoOfItemsToLoad, totalNoOfItemsLoaded } = props;
  const mask = useRef<AnimatedViewHandle>(null);
  const share = totalNoOfItemsLoaded / totalNoOfItemsToLoad || 0;
  const isLoaded = share === 1;
  useEffect(() => {
    if (isLoaded) void mask.current?.fadeOut(FADE_OUT);
  }, [isLoaded]);
  if (totalNoOfItemsToLoad === 0) return null;
  return (
    <AnimatedView
      ref={mask}
      animation="fadeIn"
      duration={FADE_IN}
      easing="ease-in-out"
      aria-hidden={isLoaded}
      style={styles.mask}
    >
      <AppText type={TextType.NORMAL} style={styles.text}>
        {CurrentLanguage.Language.common.fetchingView.loadingInProgress}
      </AppText>
      <View style={styles.bar} {...progressProps(share)}>
        <View style={[styles.loaded, { width: `${share * 100}%` }]} />
      </View>
    </AnimatedView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  mask: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    borderRadius: 5,
    backgroundColor: Theme.BACKGROUNDCOLOR,
    pointerEvents: 'none',
  },
  text: { textAlign: 'center' },
  bar: { width: '70%', height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: Theme.GREY7 },
  loaded: { height: 4, borderRadius: 2, backgroundColor: Theme.PRIMARYCOLOR },
});
