import type { BackRule } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';

const leaveContests: BackRule = ({ navigation, route }) => {
  const { onBack } = route.params ?? {};
  if (onBack) onBack();
  else navigateToScreen(navigation, RouteNames.HOME_VIEW, { screen: RouteNames.HOME_TAB_TRIGGER });
};

/** Pages that the contests open bring a title of their own, and say how the header looks. */
export function contestHeader(props: ScreenProps) {
  const { headerTitle, headerStyle, headerTransparent = true } = props.route.params ?? {};
  if (!headerTitle) return stackHeader({ text: ({ contest }) => contest.title, back: leaveContests })(props);
  return stackHeader({
    titleParam: 'headerTitle',
    headerStyle: headerStyle ?? { backgroundColor: 'transparent' },
    headerTransparent,
  })(props);
}
