import { memo } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { StripWidget } from '../../ui/cards/StripWidget';
import { AppImage } from '../../ui/pictures/AppImage';
import { SkillListView } from './SkillListView';

interface SkillWidgetProps extends ScreenProps {
  title?: string;
  /** The path of the main API that returns the skills; by default, those that the learner has to learn. */
  apiUrl?: string;
  /** Ids of skills to leave out, because they have a widget of their own. */
  customTodoSkills?: number[];
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

const AddButton = ({ navigation }: { navigation: Navigation }) => (
  <AppImage
    fontIcon
    source={ImageAssets.addSVG}
    size={14}
    tintColor={CurrentTheme.Theme.WHITE}
    onPress={() => navigateToScreen(navigation, RouteNames.SKILL_EXPLORE_VIEW)}
    accessibilityLabel={fillTerms(CurrentLanguage.Language.explore.addSkillText)}
    touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
    containerStyle={[styles.add, { backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR }]}
  />
);

/** The dashboard's widget with the learner's skills. */
export const SkillWidget = memo(function SkillWidget(props: SkillWidgetProps) {
  const { navigation, route, apiUrl = '', customTodoSkills, logInfo, generateAutomationId } = props;
  const title = props.title || CurrentLanguage.Language.terms.skillsFull;
  const showAll = () =>
    navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
      key: MaxedSingleWidgetViewKeys.SKILLS,
      title: fillTerms(title),
      customTodoSkills,
      apiUrl,
    });
  const canAdd = ApplicationSettingsHelper.isSkillLevelEnrollmentAvailable;
  return (
    <StripWidget
      title={title}
      kind={ComponentType.SKILL_WIDGET}
      uniqueId="1706089409626"
      generateAutomationId={generateAutomationId}
      onShowAll={showAll}
      isStrip={!ApplicationSettingsHelper.isProgramGroupingAvailable}
      renderButton={canAdd ? () => <AddButton navigation={navigation} /> : undefined}
    >
      {({ onRendered, onEmpty }) => (
        <SkillListView
          horizontal
          navigation={navigation}
          route={route}
          apiUrl={apiUrl}
          customTodoSkills={customTodoSkills}
          logInfo={logInfo}
          onRendered={onRendered}
          isEmpty={onEmpty}
        />
      )}
    </StripWidget>
  );
});

const styles = AppStyleSheet.create({
  add: { marginStart: 8, padding: 4, borderRadius: 6 },
});
