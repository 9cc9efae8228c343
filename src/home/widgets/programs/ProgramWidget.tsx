import { memo } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../../shell/widgets/MaxedSingleWidgetViewKeys';
import { ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { StripWidget } from '../../../ui/cards/StripWidget';
import { ProgramListView } from './ProgramListView';

interface ProgramWidgetProps {
  navigation: Navigation;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

export const ProgramWidget = memo(function ProgramWidget(props: ProgramWidgetProps) {
  const { navigation, title, logInfo, generateAutomationId } = props;
  const { module, terms } = CurrentLanguage.Language;
  const showAll = () =>
    navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
      key: MaxedSingleWidgetViewKeys.PROGRAM,
      title: fillTerms(terms.programs),
    });
  return (
    <StripWidget
      title={title || module.myProgramTitle}
      kind={ComponentType.PROGRAM_WIDGET}
      uniqueId="1706088685635"
      generateAutomationId={generateAutomationId}
      onShowAll={showAll}
    >
      {({ onRendered, onEmpty }) => (
        <ProgramListView
          horizontal
          navigation={navigation}
          logInfo={logInfo}
          onRendered={onRendered}
          isEmpty={onEmpty}
        />
      )}
    </StripWidget>
  );
});
