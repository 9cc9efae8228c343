import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { useStrip } from '../../ui/cards/useStrip';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { ExploreModulesDataHelper } from './ExploreModulesDataHelper';
import { WidgetModules } from './WidgetModules';

interface ContinueLearningModulesWidgetProps {
  navigation: Navigation;
  title?: string;
  generateAutomationId?: GenerateAutomationId;
}

/** The content items that the learner has begun. */
export function ContinueLearningModulesWidget(props: ContinueLearningModulesWidgetProps) {
  const { navigation, title, generateAutomationId } = props;
  const strip = useStrip();
  const load = useLoad({
    key: ['continueLearning', AppHelper.getAppUser().userId],
    load: ExploreModulesDataHelper.retrieveContinueLearningModules,
  });
  useRefreshEvents(['refreshContentCollection'], load.refresh);
  const { continueLearningModulesTitle } = CurrentLanguage.Language.module;
  const header = (
    <DashboardWidgetHeaderView
      title={fillTerms(title || continueLearningModulesTitle)}
      showCount={false}
      showRightSideButton={false}
      containerStyle={styles.header}
      onTitlePress={strip.showFirstCard}
      id={ComponentType.CONTINUE_LEARNING_WIDGET}
      generateAutomationId={generateAutomationId}
    />
  );
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <View style={styles.waiting}>
          {header}
          <PlaceholderWidget widgetKey={DashboardWidgetKeys.CONTINUE_LEARNING} horizontal numberOfItems={4} />
        </View>
      )}
      showEmptyData={() => null}
      showData={() => (
        <View
          style={styles.widget}
          {...automationProps(
            generateAutomationId?.('1706092394212', ComponentType.CONTINUE_LEARNING_WIDGET),
          )}
        >
          {header}
          <WidgetModules
            horizontal
            modules={load.data ?? []}
            navigation={navigation}
            viewSource={ArtifactModule.ViewSource.IN_PROGRESS}
            onRendered={strip.onRendered}
          />
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  // As high as the cards that will take its place, so that the rows below don't move.
  waiting: { minHeight: 334 },
  header: { minHeight: 33 },
});
