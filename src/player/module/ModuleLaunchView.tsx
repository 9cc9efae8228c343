import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { VideoView } from '../../media/players/VideoView';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';

interface ModuleLaunchViewProps {
  moduleData: LearnerModule;
  launchVideoUrl: string;
  stopPlaying: boolean;
  onLaunch: (options: { duration: number }) => void;
}

const SLIDE = { duration: 250 };

/**
 * The first page of a module with a theme. It gives way to the activities when the learner presses the
 * button, or when the video has ended.
 */
export function ModuleLaunchView({
  moduleData,
  launchVideoUrl,
  stopPlaying,
  onLaunch,
}: ModuleLaunchViewProps) {
  const { width, height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const isLandscape = width > height;
  const side = isLandscape ? height - 50 : width;
  const { continueText, launchText } = CurrentLanguage.Language.common;
  return (
    <View
      style={[
        styles.page,
        isLandscape && styles.inRow,
        { paddingTop: insets.top, paddingBottom: insets.bottom },
      ]}
    >
      <AppText type={TextType.XLBOLD} numberOfLines={2} accessibilityRole="header" style={styles.name}>
        {moduleData.name}
      </AppText>
      <View style={{ width: side, height: side }}>
        {!stopPlaying && (
          <VideoView url={launchVideoUrl} autoPlay hideControls disabled onEnd={() => onLaunch(SLIDE)} />
        )}
      </View>
      <Touchable onPress={() => onLaunch(SLIDE)} style={styles.button} testID="module-launch">
        <AppText type={TextType.BOLD} style={styles.label}>
          {moduleData.completionPercentage > 0 ? continueText : launchText}
        </AppText>
      </Touchable>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 24,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  inRow: { flexDirection: 'row' },
  name: { flexShrink: 1, paddingHorizontal: 20, textAlign: 'center', color: Theme.TEXTCOLOR },
  button: {
    width: 150,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  label: { color: Theme.WHITE },
});
