import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { ClearPage, usePageInsets } from '../../ui/bottomPadding';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { loadable } from '../loadable';
import { RouteNames } from '../RouteNames';
import { registry, type ScreenProps } from '../registry';
import { withSecureWindow } from '../withSecureWindow';

interface HostProps extends ScreenProps<'MAXED_SINGLE_WIDGET_VIEW'> {
  isFocused?: boolean;
}

function Widget(props: HostProps) {
  const { key = 0, ...parameters } = props.route.params ?? {};
  const row = registry.fullScreenWidgets()[key];
  if (!row) {
    return (
      <AppEmptyDataView
        isSVG
        icon={SvgAssets.pugVIEW}
        width={EMPTY_VIEW_SVG_WIDTH}
        height={EMPTY_VIEW_SVG_HEIGHT}
        text={CurrentLanguage.Language.common.nothingToRenderText}
      />
    );
  }
  const Content = loadable<any>(row.load);
  return <Content {...props} {...(row.takesParams && parameters)} {...row.props} />;
}

const Host = memo(function Host(props: HostProps) {
  const { bottom: paddingBottom } = usePageInsets();
  return (
    <ClearPage
      style={[styles.screen, { paddingBottom, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR }]}
    >
      <StatusBarConfiguration />
      <Widget {...props} />
    </ClearPage>
  );
});

/** One dashboard widget as a screen of its own, chosen by the route parameter `key`. */
export const MaxedSingleWidgetView = withSecureWindow(Host, RouteNames.MAXED_SINGLE_WIDGET_VIEW);

const styles = StyleSheet.create({ screen: { flex: 1 } });
