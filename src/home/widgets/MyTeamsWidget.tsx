import { memo } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { loadable } from '../../shell/loadable';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { StripWidget } from '../../ui/cards/StripWidget';

const MyTeamsListView = loadable(
  async () => (await import('../../social/teams/MyTeamsListView')).MyTeamsListView,
  { isQuiet: true },
);

interface MyTeamsWidgetProps {
  navigation: Navigation;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

/** The membership status of the teams that the user belongs to. */
const MY_TEAMS = 1;
const CARD = { width: 205 };

function showAll(navigation: Navigation) {
  const { TEAMS_TAB_TRIGGER, MY_TEAMS_VIEW, MAXED_SINGLE_WIDGET_VIEW } = RouteNames;
  if (AppHelper.getUserScreenTabs().includes(TEAMS_TAB_TRIGGER)) {
    // The tab may still show the teams of others.
    navigateToScreen(navigation, TEAMS_TAB_TRIGGER, { screen: MY_TEAMS_VIEW, merge: true });
  } else {
    const title = fillTerms(CurrentLanguage.Language.team.myTeamsTitle);
    navigateToScreen(navigation, MAXED_SINGLE_WIDGET_VIEW, {
      key: MaxedSingleWidgetViewKeys.MY_TEAMS,
      title,
    });
  }
}

export const MyTeamsWidget = memo(function MyTeamsWidget(props: MyTeamsWidgetProps) {
  const { navigation, title, logInfo, generateAutomationId } = props;
  return (
    <StripWidget
      title={title || CurrentLanguage.Language.team.myTeams}
      kind={ComponentType.TEAMS_WIDGET}
      uniqueId="1706092755243"
      generateAutomationId={generateAutomationId}
      onShowAll={() => showAll(navigation)}
    >
      {({ onRendered, onEmpty }) => (
        <MyTeamsListView
          horizontal
          membershipStatus={MY_TEAMS}
          itemContainerStyle={CARD}
          navigation={navigation}
          logInfo={logInfo}
          onRendered={onRendered}
          onEmptyMyTeams={onEmpty}
        />
      )}
    </StripWidget>
  );
});
