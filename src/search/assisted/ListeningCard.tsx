import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../ui/AppText';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { raisedCard } from '../../ui/raisedCard';

/** Shows that the speech recognition is listening. */
export const ListeningCard = ({ text }: { text?: string }) => (
  <View style={styles.card} accessibilityLiveRegion="polite" testID="listening-card">
    <AnimationPlayer
      autoPlay
      loop
      duration={3000}
      source={AnimationFiles.AudioRecord}
      style={styles.picture}
    />
    <AppText type={TextType.MNORMAL} numberOfLines={1}>
      {text || CurrentLanguage.Language.explore.listeningText}
    </AppText>
  </View>
);

const styles = AppStyleSheet.create({
  card: {
    ...raisedCard,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    height: 150,
    margin: 20,
    paddingHorizontal: 16,
  },
  picture: { width: 100, height: 30 },
});
