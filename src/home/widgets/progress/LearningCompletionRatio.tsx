import { View } from 'react-native';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppText, TextType } from '../../../ui/AppText';
import type { GenerateAutomationId } from '../../../ui/automation';
import { ProgressCircle } from '../../../ui/ProgressCircle';
import { Touchable } from '../../../ui/Touchable';
import { textScale } from '../../../ui/textScale';
import type { DashboardItem } from '../../dashboard/DashboardCollapsibleView';

interface LearningCompletionRatioProps {
  /** In percent. */
  completionRatio?: number;
  title: string;
  /** The dashboard's to-do widget, which a press opens as a screen of its own. */
  todo?: DashboardItem['todo'];
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
}

/** How much of their modules a learner has completed. */
export function LearningCompletionRatio(props: LearningCompletionRatioProps) {
  const { completionRatio, title, todo, navigation, generateAutomationId } = props;
  const { PRIMARYCOLOR } = CurrentTheme.Theme;
  const openTodo = () => navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, { ...todo });
  return (
    <Touchable
      onPress={openTodo}
      disabled={!todo?.enabled}
      uniqueId="1706014902516"
      generateAutomationId={generateAutomationId}
      style={styles.card}
    >
      <View style={[styles.panel, { backgroundColor: ColorHelper(PRIMARYCOLOR).alpha(0.1).css() }]}>
        <ProgressCircle
          size={45}
          thickness={3}
          strokeCap="round"
          animated={false}
          color={PRIMARYCOLOR}
          unfilledColor={ColorHelper(PRIMARYCOLOR).alpha(0.11).css()}
          progress={(completionRatio ?? 0) / 100}
          showsText
          textStyle={styles.percentage}
        />
        <AppText
          type={TextType.SMEDIUM}
          uniqueId="1706014832106"
          generateAutomationId={generateAutomationId}
          style={[styles.title, { color: PRIMARYCOLOR }]}
        >
          {title}
        </AppText>
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    width: 80 * Math.min(textScale(), 1.8),
    borderRadius: 6,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW,
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 3,
  },
  panel: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4, padding: 4, borderRadius: 6 },
  percentage: { fontSize: 12, color: Theme.TEXTCOLOR },
  title: { textAlign: 'center' },
});
