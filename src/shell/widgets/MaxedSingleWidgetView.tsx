import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText } from '../../ui/AppText';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { loadable } from '../loadable';
import { RouteNames } from '../RouteNames';
import { registry, type ScreenProps } from '../registry';
import { withSecureWindow } from '../withSecureWindow';
import { MaxedSingleWidgetViewKeys as Keys } from './MaxedSingleWidgetViewKeys';

/** Widgets that also take what their opener gave, as props of the same names. */
const takesParameters: number[] = [
  Keys.SKILLS,
  Keys.TODO,
  Keys.RECOMMENDED_MODULES,
  Keys.CUSTOM_MODULE_WIDGET,
];

const vertical = { horizontal: false };

/** What turns a dashboard widget into its full-screen form. */
const ownProps: Record<number, object> = {
  [Keys.RECOMMENDED_MODULES]: vertical,
  [Keys.TRENDING_MODULES]: vertical,
  [Keys.JOURNEY]: vertical,
  [Keys.LEARNER_ANALYTICS]: { canIncludeLeaderboardPoints: true },
  [Keys.MY_CERTIFICATES]: vertical,
  [Keys.PEOPLE_EVALUATION]: vertical,
  [Keys.CUSTOM_MODULE_WIDGET]: vertical,
  [Keys.MY_SKILL_WIDGET]: vertical,
  [Keys.CONTENT_COLLECTION]: vertical,
};

interface HostProps extends ScreenProps {
  isFocused?: boolean;
}

function Widget(props: HostProps) {
  const { key = 0, ...parameters } = props.route.params ?? {};
  const row = registry.fullScreenWidgets()[key];
  if (!row) return <AppText>{CurrentLanguage.Language.common.nothingToRenderText}</AppText>;
  const Content = loadable<any>(row.load);
  return <Content {...props} {...(takesParameters.includes(key) && parameters)} {...ownProps[key]} />;
}

const Host = memo(function Host(props: HostProps) {
  return (
    <SafeAreaView
      edges={['left', 'right', 'bottom']}
      style={[styles.screen, { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR }]}
    >
      <StatusBarConfiguration />
      <Widget {...props} />
    </SafeAreaView>
  );
});

/** One dashboard widget as a screen of its own, chosen by the route parameter `key`. */
export const MaxedSingleWidgetView = withSecureWindow(Host, RouteNames.MAXED_SINGLE_WIDGET_VIEW);

const styles = StyleSheet.create({ screen: { flex: 1 } });
