import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { useStrip } from '../../ui/cards/useStrip';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { ContentCollectionListView } from './ContentCollectionListView';

interface ContentCollectionWidgetProps {
  navigation: Navigation;
  /** False for the whole list on a screen of its own. */
  horizontal?: boolean;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

const { CONTENT_COLLECTION_WIDGET } = ComponentType;

/** The learner's collections. Hidden if there are none. */
export function ContentCollectionWidget(props: ContentCollectionWidgetProps) {
  const { navigation, horizontal = true, generateAutomationId } = props;
  const [isEmpty, setEmpty] = useState(false);
  const strip = useStrip();
  const { title } = CurrentLanguage.Language.contentCollection;
  if (isEmpty) return null;
  return (
    <View
      style={horizontal ? styles.widget : styles.page}
      {...automationProps(generateAutomationId?.('1706080018372', CONTENT_COLLECTION_WIDGET))}
    >
      {horizontal && (
        <DashboardWidgetHeaderView
          title={fillTerms(props.title || title)}
          showCount={false}
          onTitlePress={strip.showFirstCard}
          onRightButtonPress={() =>
            navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
              key: MaxedSingleWidgetViewKeys.CONTENT_COLLECTION,
              title: fillTerms(title),
            })
          }
          id={CONTENT_COLLECTION_WIDGET}
          generateAutomationId={generateAutomationId}
        />
      )}
      <ContentCollectionListView
        horizontal={horizontal}
        navigation={navigation}
        onRendered={strip.onRendered}
        isEmpty={setEmpty}
        logInfo={props.logInfo}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  page: { flex: 1 },
});
