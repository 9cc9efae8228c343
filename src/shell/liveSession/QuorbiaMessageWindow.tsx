import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useRef } from 'react';
import { PixelRatio, ScrollView, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { AppText, TextType } from '../../ui/AppText';

interface TranslatedMessage {
  displayName: string;
  isInstructor?: boolean;
  content: string;
}

const LINE_HEIGHT = 20;
const BADGE_WIDTH = 76;

/** The newest translated line of a minimised live session. */
export function QuorbiaMessageWindow({
  translatedMessages = [],
}: {
  translatedMessages?: TranslatedMessage[];
}) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const message = translatedMessages.at(-1);
  if (!message) return null;
  const { PRIMARYCOLOR, JOURNEY_SKILL_INFO } = CurrentTheme.Theme;
  // The exact scale, even for texts that are smaller than usual: the box shows whole lines only.
  const scale = AppHelper.allowFontScaling ? PixelRatio.getFontScale() : 1;
  return (
    <View style={styles.layer} pointerEvents="none">
      <View style={styles.box}>
        <ScrollView
          ref={scroller}
          style={[styles.lines, { maxHeight: 2 * LINE_HEIGHT * scale }]}
          scrollEnabled={false}
          onContentSizeChange={() => scroller.current?.scrollToEnd({ animated: true })}
        >
          <AppText lineHeight={LINE_HEIGHT} style={styles.text}>
            <AppText type={TextType.SEMIBOLD} lineHeight={LINE_HEIGHT} style={styles.speaker}>
              {message.displayName}
            </AppText>
            {message.isInstructor && (
              <>
                {' '}
                <View style={[{ width: BADGE_WIDTH * scale }, !deviceInfo.isBrowser && styles.lowered]}>
                  <LinearGradient
                    colors={[PRIMARYCOLOR, JOURNEY_SKILL_INFO]}
                    start={{ x: 0, y: 0 }}
                    end={{ x: 1, y: 0 }}
                    style={styles.badge}
                  >
                    <AppText type={TextType.MEDIUM} lineHeight={18} style={styles.badgeText}>
                      {CurrentLanguage.Language.liveClass.facilitator}
                    </AppText>
                  </LinearGradient>
                </View>{' '}
              </>
            )}
            {`: ${message.content}`}
          </AppText>
        </ScrollView>
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  layer: { position: 'absolute', bottom: 100, width: '100%', alignItems: 'center', zIndex: 997 },
  box: {
    width: '90%',
    minHeight: 40,
    padding: 10,
    borderRadius: 6,
    backgroundColor: CurrentTheme.Theme.QUORBIA_CHAT_BG,
  },
  lines: { flexGrow: 0 },
  text: { color: CurrentTheme.Theme.QUORBIA_TRANSLATION_COLOR },
  speaker: { color: CurrentTheme.Theme.QUORBIA_TRANSLATION_USER },
  badge: { borderRadius: 4, alignItems: 'center' },
  // On phones, a view within a text is placed on the baseline, as a picture would be.
  lowered: { transform: [{ translateY: 3 }] },
  badgeText: { fontSize: 13, color: CurrentTheme.Theme.WHITE },
});
