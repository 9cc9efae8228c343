import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { SnackbarNotice } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { readableOn } from '../../core/theme/readableOn';
import { AnimatedView } from '../AnimatedView';
import { AppText, TextType } from '../AppText';
import { useRoomForBars } from '../bottomBars';
import { AppImage } from '../pictures/AppImage';
import { Touchable } from '../Touchable';
import { useInsets } from '../useInsets';
import { DoubleTapShield } from './DoubleTapShield';
import { Snackbar } from './Snackbar';
import { mountedStack, useTopmost } from './useTopmost';

const snackbarHosts = mountedStack();

function Notice({ onAnswer }: { onAnswer: () => void }) {
  const isTopmost = useTopmost(snackbarHosts);
  const notice = Snackbar.use();
  const { bottom } = useInsets();
  const barHeight = useRoomForBars(isTopmost && notice !== null);
  if (!notice || !isTopmost) return null;

  const backgroundColor = notice.backgroundColor || CurrentTheme.Theme.NEUTRALCOLOR;
  const color = readableOn(backgroundColor, notice.textColor);
  const { dismissText } = CurrentLanguage.Language.common;
  // A notice without an end needs a button to dismiss it, even if it offers something else.
  const isLasting = notice.duration === 'indefinite';
  const action: SnackbarNotice['action'] = notice.action ?? (isLasting ? { text: dismissText } : undefined);
  const dismiss = () => {
    onAnswer();
    Snackbar.dismiss();
  };
  const act = () => {
    dismiss();
    action?.onPress?.();
  };
  return (
    <View testID="snackbar-place" style={[styles.place, { paddingBottom: 16 + Math.max(bottom, barHeight) }]}>
      <AnimatedView
        key={notice.id}
        animation="fadeInUp"
        duration={180}
        easing="ease-out"
        testID="snackbar"
        role="alert"
        accessibilityLiveRegion="polite"
        style={[styles.bar, { backgroundColor }]}
      >
        <View style={styles.text}>
          <AppText numberOfLines={4} style={{ color }}>
            {notice.text}
          </AppText>
        </View>
        {action && (
          <Touchable onPress={act} style={styles.action} touchableNeutral>
            <AppText type={TextType.BOLD} style={{ color: readableOn(backgroundColor, action.textColor) }}>
              {action.text}
            </AppText>
          </Touchable>
        )}
        {isLasting && notice.action?.onPress && !notice.hasNoClose && (
          <AppImage
            fontIcon
            source={ImageAssets.close}
            size={20}
            tintColor={color}
            onPress={dismiss}
            accessibilityLabel={dismissText}
            containerStyle={styles.close}
            testID="snackbar-dismiss"
          />
        )}
      </AnimatedView>
    </View>
  );
}

/** Draws the current snackbar above everything else. */
export function SnackbarHost() {
  const [answers, setAnswers] = useState(0);
  return (
    <>
      <Notice onAnswer={() => setAnswers((count) => count + 1)} />
      {/* A pressed notice disappears at once: the shield catches a second tap, still meant for it. */}
      {answers > 0 && <DoubleTapShield key={answers} style={styles.shield} />}
    </>
  );
}

const styles = AppStyleSheet.create({
  place: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    zIndex: 1000,
    alignItems: 'center',
    paddingHorizontal: 12,
    // Android 9 draws whatever has the highest elevation on top: otherwise, a box would cover the notice.
    // This view casts no shadow.
    // Seen with react-native 0.88.
    elevation: 24,
    shadowOpacity: 0,
    pointerEvents: 'box-none',
  },
  shield: { zIndex: 1001 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    maxWidth: 560,
    minHeight: 48,
    paddingStart: 16,
    paddingEnd: 8,
    borderRadius: 12,
    shadowColor: '#000000',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.16,
    shadowRadius: 12,
    elevation: 6,
    // Only the buttons catch taps: what is beneath the text can still be pressed.
    pointerEvents: 'box-none',
  },
  text: { flex: 1, paddingVertical: 12, paddingEnd: 8, pointerEvents: 'none' },
  action: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 8 },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
