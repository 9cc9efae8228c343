import { memo, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../../core/theme/CommonStyles';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../../shell/widgets/MaxedSingleWidgetViewKeys';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { useStrip } from '../../../ui/cards/useStrip';
import { DashboardWidgetHeaderView } from '../../../ui/lists/DashboardWidgetHeaderView';
import { MyTodoListingView } from './MyTodoListingView';

interface MyTodoWidgetProps extends ScreenProps {
  title?: string;
  generateAutomationId?: GenerateAutomationId;
  /** Shows only modules of the skills in `customTodoSkills`. */
  customtodo?: boolean;
  /** The dashboard has another to-do widget for `customTodoSkills`, so this one leaves them out. */
  hasCustomTodo?: boolean;
  customTodoSkills?: number[];
}

/** The dashboard's widget with the modules that the learner still has to finish. */
export const MyTodoWidget = memo(function MyTodoWidget(props: MyTodoWidgetProps) {
  const { navigation, route, generateAutomationId, customtodo, hasCustomTodo, customTodoSkills } = props;
  const [count, setCount] = useState(0);
  const strip = useStrip();
  const title = fillTerms(props.title || CurrentLanguage.Language.drawer.moduleTitle);
  const custom = { customtodo, hasCustomTodo, customTodoSkills };

  const showAll = () =>
    navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
      key: MaxedSingleWidgetViewKeys.TODO,
      title,
      ...custom,
    });
  return (
    <View
      style={styles.widget}
      {...automationProps(generateAutomationId?.('1706087395496', ComponentType.MY_TODO_WIDGET))}
    >
      <DashboardWidgetHeaderView
        title={title}
        count={count}
        showRightSideButton={count > 0}
        onRightButtonPress={showAll}
        onTitlePress={strip.showFirstCard}
        id={ComponentType.MY_TODO_WIDGET}
        generateAutomationId={generateAutomationId}
      />
      <MyTodoListingView
        horizontal
        navigation={navigation}
        route={route}
        {...custom}
        onRendered={(rendered) => {
          if (rendered.count !== undefined) setCount(rendered.count);
          strip.onRendered(rendered);
        }}
      />
    </View>
  );
});

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
});
