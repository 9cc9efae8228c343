import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';

interface ActivityUpdateAnalyticsViewProps {
  canShow: boolean;
  /** Shows a box over the activity, which stays visible. */
  isCompleting?: boolean;
  isThisTheLastActivityToComplete?: boolean;
}

/** Covers a player while its closing save is under way. */
export function ActivityUpdateAnalyticsView({
  canShow,
  isCompleting = false,
  isThisTheLastActivityToComplete = false,
}: ActivityUpdateAnalyticsViewProps) {
  if (!canShow) return null;
  const canEarnPoints = ApplicationSettingsHelper.isLeaderboardAvailable() && isThisTheLastActivityToComplete;
  const { module, youtube } = CurrentLanguage.Language;
  return (
    <View style={[styles.cover, isCompleting && styles.backdrop]} testID="activity-saving">
      <View style={[styles.message, isCompleting && styles.box]}>
        <LoadingMask size={isCompleting ? IndicatorSize.SMALL : IndicatorSize.LARGE} style={styles.spinner} />
        <AppText type={TextType.BOLD}>
          {isCompleting ? youtube.markingAsComplete : module.pleaseWaitText}
        </AppText>
        {canEarnPoints && <AppText type={TextType.SMEDIUM}>{module.calculatingCompletionPointsText}</AppText>}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 10,
    elevation: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ColorHelper(Theme.WHITE).alpha(0.9).css(),
  },
  // No shadow: Android would show it through the view.
  backdrop: { backgroundColor: ColorHelper(Theme.WHITE).alpha(0.5).css(), shadowColor: Theme.TRANSPARENT },
  message: { alignItems: 'center', justifyContent: 'center', gap: 12 },
  box: {
    width: '90%',
    maxWidth: 400,
    minHeight: '20%',
    padding: 20,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 8,
  },
  spinner: { flex: 0, backgroundColor: 'transparent' },
});
