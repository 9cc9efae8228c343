import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { takeTurn } from '../../../platform/playTurns';
import { ProgressCircle } from '../../../ui/ProgressCircle';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import type { FlashcardPageItem } from '../deck/FlashcardPageItem';
import { useCardSound } from './useCardSound';

interface FlashcardAudioItemViewProps {
  pageItem: FlashcardPageItem;
  isCurrentPage: boolean;
  hasAllImagesLoaded: boolean;
  canAutoPlay: boolean;
  isAudioPlaying: boolean;
  onAudioStateChange: (isPlaying: boolean) => void;
}

/** A sound on a card. It starts by itself once the sound and the card's pictures are loaded. */
export function FlashcardAudioItemView(props: FlashcardAudioItemViewProps) {
  const { pageItem, isAudioPlaying, onAudioStateChange, hasAllImagesLoaded } = props;
  const { sound, hasFailed } = useCardSound(pageItem.audioUrl, props.isCurrentPage);
  const [position, setPosition] = useState(0);

  const end = useEffectEvent(() => {
    // At the end, Android's player is still playing: without the pause in `stop`, it would begin again.
    sound?.stop();
    onAudioStateChange(false);
  });
  useEffect(
    () =>
      sound?.subscribe((status) => {
        setPosition(status.hasEnded ? 0 : status.position);
        if (status.hasEnded) end();
      }),
    [sound],
  );
  const begin = useEffectEvent(() => props.canAutoPlay && onAudioStateChange(true));
  useEffect(() => {
    if (sound && hasAllImagesLoaded) begin();
  }, [sound, hasAllImagesLoaded]);
  const giveWay = useEffectEvent(() => onAudioStateChange(false));
  useEffect(() => {
    if (!sound) return;
    if (!isAudioPlaying) {
      sound.pause();
      return;
    }
    sound.play();
    return takeTurn(() => giveWay());
  }, [sound, isAudioPlaying]);

  if (hasFailed) return null;
  const { SUCCESS, GREY } = CurrentTheme.Theme;
  const { video } = CurrentLanguage.Language;
  return (
    <Touchable
      noFeedback
      onPress={() => onAudioStateChange(!isAudioPlaying)}
      disabled={!sound}
      accessibilityLabel={isAudioPlaying ? video.pause : video.play}
      testID="flashcard-audio"
      style={styles.button}
    >
      <ProgressCircle
        size={50}
        thickness={4}
        strokeCap="round"
        progress={position / (sound?.duration ?? 0) || 0}
        color={SUCCESS}
        unfilledColor={GREY}
        style={StyleSheet.absoluteFill}
      />
      <AppImage
        fontIcon
        renderOnlyIcon
        source={isAudioPlaying ? ImageAssets.pauseSVG : ImageAssets.playSVG}
        size={30}
        tintColor={GREY}
        showSpinner={!sound}
      />
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  button: {
    position: 'absolute',
    bottom: 20,
    end: 20,
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
    elevation: 5,
  },
});
