import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { CommonStyles } from '../core/theme/CommonStyles';
import { loadable } from '../shell/loadable';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import type { ScreenProps } from '../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../shell/widgets/MaxedSingleWidgetViewKeys';
import { automationProps, ComponentType, type GenerateAutomationId } from '../ui/automation';
import type { StripHandle } from '../ui/cards/CardStrip';
import { StripWidget } from '../ui/cards/StripWidget';
import { preload } from '../ui/pictures/useLoaded';

/** The props shared by the list of skills by score and the one by proficiency. */
export interface MySkillsListProps extends ScreenProps {
  /** Shows the dashboard's row of cards instead of the whole list. */
  horizontal?: boolean;
  /** Called with true when there are no skills. */
  isEmpty?: (isEmpty: boolean) => void;
  onRendered?: (rendered: { listRef?: StripHandle | null }) => void;
  logInfo?: Record<string, any>;
}

const loadByScore = async () => (await import('./classic/MySkillsListView')).MySkillsListView;
const loadByProficiency = async () => (await import('./proficiency/MySkillsListView')).MySkillsListView;

const SkillsByScore = loadable<MySkillsListProps>(loadByScore);
const SkillsByProficiency = loadable<MySkillsListProps>(loadByProficiency);

/** Loads the widget together with its list, so that no spinner appears between placeholder and list. */
export async function loadMySkills() {
  await preload(ApplicationSettingsHelper.isLxpEssentials ? loadByProficiency : loadByScore);
  return MySkillsModulesWidget;
}

interface MySkillsModulesWidgetProps extends ScreenProps {
  /** False shows all skills, on a screen of their own. */
  horizontal?: boolean;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

const AUTOMATION_NUMBER = '1706089512704';

/** The learner's skills, by score or by proficiency, as the organisation has it. */
export const MySkillsModulesWidget = memo(function MySkillsModulesWidget(props: MySkillsModulesWidgetProps) {
  const { horizontal = true, navigation, route, logInfo, generateAutomationId } = props;
  const Skills = ApplicationSettingsHelper.isLxpEssentials ? SkillsByProficiency : SkillsByScore;
  const { title } = CurrentLanguage.Language.mySkills;
  if (!horizontal) {
    const id = generateAutomationId?.(AUTOMATION_NUMBER, ComponentType.MY_SKILLS);
    return (
      <View style={CommonStyles.flex} {...automationProps(id)}>
        <Skills navigation={navigation} route={route} />
      </View>
    );
  }
  return (
    <StripWidget
      title={title}
      showCount={false}
      kind={ComponentType.MY_SKILLS}
      uniqueId={AUTOMATION_NUMBER}
      generateAutomationId={generateAutomationId}
      onShowAll={() =>
        navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
          key: MaxedSingleWidgetViewKeys.MY_SKILL_WIDGET,
          title,
        })
      }
    >
      {({ onRendered, onEmpty }) => (
        <Skills
          horizontal
          navigation={navigation}
          route={route}
          logInfo={logInfo}
          onRendered={onRendered}
          isEmpty={onEmpty}
        />
      )}
    </StripWidget>
  );
});
