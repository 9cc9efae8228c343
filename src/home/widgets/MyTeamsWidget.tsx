import { memo } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { StripWidget } from '../../modules/cards/StripWidget';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { SharedView } from '../../shell/SharedView';
import { ComponentType, type GenerateAutomationId } from '../../ui/automation';

interface MyTeamsWidgetProps {
  navigation: Navigation;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

/** The membership status of the teams that the user belongs to. */
const MY_TEAMS = 1;
const CARD = { width: 205 };

export const MyTeamsWidget = memo(function MyTeamsWidget(props: MyTeamsWidgetProps) {
  const { navigation, title, logInfo, generateAutomationId } = props;
  return (
    <StripWidget
      title={title || CurrentLanguage.Language.team.myTeams}
      kind={ComponentType.TEAMS_WIDGET}
      uniqueId="1706092755243"
      generateAutomationId={generateAutomationId}
      onShowAll={() => navigateToScreen(navigation, RouteNames.TEAMS_TAB_TRIGGER)}
    >
      {({ onRendered, onEmpty }) => (
        <SharedView
          name="MyTeamsListView"
          isQuiet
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
