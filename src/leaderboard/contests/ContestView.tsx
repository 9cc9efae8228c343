import { AppHelper } from '../../core/AppHelper';
import { readText } from '../../core/lib/readValues';
import { commonHeaderBackgroundColor } from '../../core/theme/CommonStyles';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { WebAppHost, type WebAppMessage } from '../../webapps/WebAppHost';
import { CONTEST_PAGE_READY, contestContext } from '../contestBridge';
import { getContestRoute } from './getContestRoute';

/** The contests, and any page of theirs that they open. */
export function ContestView({ navigation, route }: ScreenProps<'CONTEST_VIEW'>) {
  const { url } = route.params ?? {};
  const { CONTEST_WEB } = AppHelper.MicroServiceTypes;
  const goBack = () => navigation.goBack();
  const openPage = ({ urlToLoad, title }: WebAppMessage) =>
    navigateToScreen(navigation, RouteNames.CONTEST_VIEW, {
      url: `${CONTEST_WEB}#/${readText(urlToLoad)}`,
      headerTitle: readText(title),
      headerStyle: { backgroundColor: commonHeaderBackgroundColor },
      headerTransparent: false,
      onBack: goBack,
    });
  return (
    <WebAppHost
      service="CONTEST_WEB"
      address={url}
      route={url ? undefined : getContestRoute(route.params)}
      hasCacheBuster={!url}
      // Only the contests' own pages get the session: `url` may lead to any other.
      sessionOrigin={CONTEST_WEB}
      replies={{ [CONTEST_PAGE_READY]: contestContext }}
      handlers={{ 'Contest-Custom-Page-Url-Request': openPage }}
      onClose={() => closeOwnScreen(navigation)}
      hasHeader
      isScrollEnabled={false}
      testID="contests"
    />
  );
}
