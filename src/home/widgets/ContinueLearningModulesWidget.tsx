import { useRef } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { ExploreModuleListingUnderASkill } from '../../modules/lists/ExploreModuleListingUnderASkill';
import { ExploreModulesDataHelper } from '../../modules/lists/ExploreModulesDataHelper';
import type { StripHandle } from '../../modules/lists/ModuleCardStrip';
import { stripStyles } from '../../modules/lists/stripStyles';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { useLoad } from '../../ui/lists/useLoad';

interface ContinueLearningModulesWidgetProps {
  navigation: any;
  title?: string;
  generateAutomationId?: GenerateAutomationId;
}

/** The content items that the learner has begun. */
export function ContinueLearningModulesWidget(props: ContinueLearningModulesWidgetProps) {
  const { navigation, title, generateAutomationId } = props;
  const strip = useRef<StripHandle>(null);
  const load = useLoad({
    key: ['continueLearning', AppHelper.getAppUser().userId],
    load: ExploreModulesDataHelper.retrieveContinueLearningModules,
  });
  const { continueLearningModulesTitle } = CurrentLanguage.Language.module;
  const header = (
    <DashboardWidgetHeaderView
      title={CurrentLanguage.stringTemplateParser(title || continueLearningModulesTitle)}
      showCount={false}
      showRightSideButton={false}
      containerStyle={styles.header}
      onTitlePress={() => strip.current?.scrollToIndex({ index: 0 })}
      id={ComponentType.CONTINUE_LEARNING_WIDGET}
      generateAutomationId={generateAutomationId}
    />
  );
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <>
          {header}
          <PlaceholderWidget widgetKey={DashboardWidgetKeys.CONTINUE_LEARNING} horizontal numberOfItems={4} />
        </>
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
          <ExploreModuleListingUnderASkill
            modules={load.data ?? []}
            navigation={navigation}
            hideBorder
            hideHeading
            itemContainerStyle={stripStyles.card}
            listContentContainer={stripStyles.content}
            viewSource={ArtifactModule.ViewSource.IN_PROGRESS}
            onRendered={({ listRef }) => {
              strip.current = listRef;
            }}
          />
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  header: { height: 33 },
});
