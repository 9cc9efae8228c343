import { useEffect, useRef } from 'react';
import { Animated, Easing } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';

interface FloatingQuorbiaButtonProps {
  shouldQuorbiaAnimate: boolean;
  shouldDisplayCaptionsIcon: boolean;
  isCaptionsOn: boolean;
  showMicIcon: boolean;
  isMicMuted: boolean;
  disabled?: boolean;
  captionsIconOnPress: () => void;
  micOnPress: () => void;
  quorbiaIconOnPress: () => void;
}

const PULSE = 1000;
const REACH = { top: 10, bottom: 10, left: 8, right: 7 };

function usePulse(isPulsing: boolean) {
  const scale = useRef(new Animated.Value(1)).current;
  useEffect(() => {
    if (!isPulsing) return;
    const to = (toValue: number) =>
      Animated.timing(scale, {
        toValue,
        duration: PULSE,
        easing: Easing.inOut(Easing.ease),
        useNativeDriver: true,
      });
    const pulse = Animated.loop(Animated.sequence([to(1.08), to(1)]));
    pulse.start();
    return () => {
      pulse.stop();
      scale.setValue(1);
    };
  }, [isPulsing, scale]);
  return scale;
}

/** The controls of a minimised live session: its icon, captions and microphone. */
export function FloatingQuorbiaButton(props: FloatingQuorbiaButtonProps) {
  const scale = usePulse(props.shouldQuorbiaAnimate);
  const { liveClass, terms } = CurrentLanguage.Language;
  return (
    <Animated.View style={[styles.bar, { transform: [{ scale }] }]}>
      {props.shouldDisplayCaptionsIcon && (
        <Touchable
          onPress={props.captionsIconOnPress}
          accessibilityLabel={liveClass.captionsText}
          accessibilityRole="switch"
          aria-checked={props.isCaptionsOn}
          hitSlop={REACH}
          style={styles.control}
        >
          <SVGView
            source={props.isCaptionsOn ? SvgAssets.enabledCc : SvgAssets.disabledCc}
            width={28}
            height={24}
          />
        </Touchable>
      )}
      {props.showMicIcon && (
        <AppImage
          fontIcon
          source={props.isMicMuted ? ImageAssets.micSVG : ImageAssets.minMuteSVG}
          size={25}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
          disabled={props.disabled}
          onPress={props.micOnPress}
          accessibilityLabel={props.isMicMuted ? liveClass.turnMicrophoneOn : liveClass.turnMicrophoneOff}
          touchBounds={REACH}
          containerStyle={styles.control}
        />
      )}
      <Touchable
        onPress={props.quorbiaIconOnPress}
        accessibilityLabel={fillTerms(terms.liveModule)}
        style={styles.control}
      >
        <SVGView source={SvgAssets.QuorbiaIcon} width={40} height={40} />
      </Touchable>
    </Animated.View>
  );
}

const styles = AppStyleSheet.create({
  bar: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    paddingStart: 15,
    borderRadius: 10,
    backgroundColor: CurrentTheme.Theme.WHITE,
    shadowColor: CurrentTheme.Theme.BLACK,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.25,
    shadowRadius: 4,
    elevation: 5,
  },
  control: { marginEnd: 15 },
});
