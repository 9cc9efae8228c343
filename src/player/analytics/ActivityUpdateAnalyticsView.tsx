import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { LoadingMask } from '../../ui/LoadingMask';

interface ActivityUpdateAnalyticsViewProps {
  canShow: boolean;
  isThisTheLastActivityToComplete?: boolean;
  text?: string;
}

/** Covers a player while its closing save is under way. */
export function ActivityUpdateAnalyticsView({
  canShow,
  isThisTheLastActivityToComplete = false,
  text = CurrentLanguage.Language.module.pleaseWaitText,
}: ActivityUpdateAnalyticsViewProps) {
  if (!canShow) return null;
  const canEarnPoints = ApplicationSettingsHelper.isLeaderboardAvailable() && isThisTheLastActivityToComplete;
  return (
    <View style={styles.cover} testID="activity-saving">
      <LoadingMask style={styles.spinner} />
      <AppText type={TextType.BOLD}>{text}</AppText>
      {canEarnPoints && (
        <AppText type={TextType.SMEDIUM}>
          {CurrentLanguage.Language.module.calculatingCompletionPointsText}
        </AppText>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 10,
    elevation: 10,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    backgroundColor: ColorHelper(CurrentTheme.Theme.WHITE).alpha(0.9).css(),
  },
  spinner: { flex: 0, flexBasis: 'auto', backgroundColor: 'transparent' },
});
