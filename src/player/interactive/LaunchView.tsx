import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { Touchable } from '../../ui/Touchable';

interface LaunchViewProps {
  onLaunch: () => void;
  /** Shown below the text. */
  children?: ReactNode;
}

/** Shown instead of content that opens outside the app, with a button that opens it. */
export function LaunchView({ onLaunch, children }: LaunchViewProps) {
  return (
    <View style={styles.view}>
      <Touchable onPress={onLaunch} style={styles.launch} testID="activity-launch">
        <CachedImage source={ImageAssets.rocket} resizeMode="contain" style={styles.rocket} />
        <AppText type={TextType.LSEMIBOLD} style={styles.text}>
          {CurrentLanguage.Language.activity.clickHereToLaunch}
        </AppText>
      </Touchable>
      {children}
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { flex: 1, gap: 24, paddingHorizontal: 20 },
  launch: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24 },
  rocket: { flexShrink: 1, width: '100%', height: 480 },
  text: { textAlign: 'center', color: CurrentTheme.Theme.PRIMARYCOLOR },
});
