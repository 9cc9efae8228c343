import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText } from '../../ui/AppText';

interface TranslatedMessage {
  displayName: string;
  isInstructor?: boolean;
  content: string;
}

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
  return (
    <View style={styles.layer} pointerEvents="none">
      <ScrollView
        ref={scroller}
        style={styles.box}
        contentContainerStyle={styles.content}
        scrollEnabled={false}
        onContentSizeChange={() => scroller.current?.scrollToEnd({ animated: true })}
      >
        <View style={styles.line}>
          <AppText style={styles.speaker}>{message.displayName}</AppText>
          {message.isInstructor && (
            <LinearGradient
              colors={[PRIMARYCOLOR, JOURNEY_SKILL_INFO]}
              start={{ x: 0, y: 0 }}
              end={{ x: 1, y: 0 }}
              style={styles.badge}
            >
              <AppText style={styles.badgeText}>{CurrentLanguage.Language.liveClass.facilitator}</AppText>
            </LinearGradient>
          )}
          <AppText style={styles.text}>{` : ${message.content}`}</AppText>
        </View>
      </ScrollView>
    </View>
  );
}

const styles = AppStyleSheet.create({
  layer: { position: 'absolute', bottom: 100, width: '100%', alignItems: 'center', zIndex: 997 },
  box: {
    width: '90%',
    minHeight: 40,
    maxHeight: 60,
    flexGrow: 0,
    borderRadius: 6,
    backgroundColor: CurrentTheme.Theme.QUORBIA_CHAT_BG,
  },
  content: { padding: 10 },
  line: { flexDirection: 'row', flexWrap: 'wrap' },
  speaker: { lineHeight: 20, fontWeight: '600', color: CurrentTheme.Theme.QUORBIA_TRANSLATION_USER },
  badge: {
    width: 76,
    borderRadius: 4,
    alignItems: 'center',
    marginStart: 6,
    ios: { marginTop: 1 },
    android: { marginTop: 3 },
  },
  badgeText: { fontSize: 13, fontWeight: '500', color: CurrentTheme.Theme.WHITE },
  text: { lineHeight: 20, color: CurrentTheme.Theme.QUORBIA_TRANSLATION_COLOR, flexShrink: 1 },
});
