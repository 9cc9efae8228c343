import { memo, type ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles, commonHeaderBackgroundColor } from '../../core/theme/CommonStyles';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { renderLeaderBoardRuleBookButton } from '../../leaderboard/renderLeaderBoardRuleBookButton';
import { HEADER_HEIGHT } from '../../shell/navigation/headers/commonHeader';
import { HeaderMenu } from '../../shell/navigation/headers/HeaderMenu';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { AppView } from '../../ui/AppView';
import { FeatureType, type GenerateAutomationId, PageName } from '../../ui/automation';
import { AppImage } from '../../ui/pictures/AppImage';
import { type SwitchRoute, SwitchView } from '../../ui/tabs/SwitchView';
import { useSidePadding } from '../../ui/useSidePadding';
import { withAutomationId } from '../../ui/withAutomationId';
import { FullSearchBar } from './FullSearchBar';
import { HomeHeaderButtons } from './HomeHeaderButtons';
import { headerTitles } from './headerTitles';

/** Without the status bar above it. */
export const HomeScreenHeaderHeight = HEADER_HEIGHT;

interface HomeScreenHeaderProps extends ScreenProps {
  /** The current tab. */
  routeName: string;
  /** Hides this header on the home tab, which draws its own. */
  hideHeaderForHomeTab?: boolean;
  /** Whether the header covers a banner: then it shows no title. */
  isBannerAvailable?: boolean;
  headerBackground?: string;
  /** Whether the parent leaves room for the status bar. */
  isBelowStatusBar?: boolean;
  getAutomationIdPrefix?: GenerateAutomationId;
}

const leaderboardRoutes = (): SwitchRoute[] => {
  const { leaderBoard, contest } = CurrentLanguage.Language;
  return [
    { name: 'leaderboard', label: leaderBoard.title, onPress: () => {} },
    {
      name: 'badges',
      label: contest.title,
      onPress: (navigation) => navigateToScreen(navigation, RouteNames.CONTEST_VIEW),
    },
  ];
};

function Title({ routeName, isBannerAvailable }: HomeScreenHeaderProps) {
  if (ApplicationSettingsHelper.canShowTopHeaderImage) {
    return <AppImage renderOnlyIcon source={ImageAssets.topHeader} pictureStyles={styles.picture} />;
  }
  if (isBannerAvailable) return null;
  return (
    <AppText
      type={TextType.BOLD}
      numberOfLines={1}
      accessibilityRole="header"
      headingLevel={1}
      style={[CommonStyles.headerTitleStyle, styles.title]}
    >
      {fillTerms(headerTitles[routeName]?.(CurrentLanguage.Language))}
    </AppText>
  );
}

const Header = memo(function HomeScreenHeader(props: HomeScreenHeaderProps) {
  const { routeName, navigation, hideHeaderForHomeTab = false, getAutomationIdPrefix } = props;
  const { headerBackground = commonHeaderBackgroundColor } = props;
  const insets = useSafeAreaInsets();
  const top = props.isBelowStatusBar ? 0 : insets.top;
  const sidePadding = useSidePadding();
  const isHome = routeName === RouteNames.HOME_TAB_TRIGGER;
  const isLeaderboard = routeName === RouteNames.LEADERBOARD_TAB_TRIGGER;

  if (isHome && hideHeaderForHomeTab) return null;
  if (isHome && ApplicationSettingsHelper.canShowFullSearchBar) {
    return <FullSearchBar navigation={navigation} generateAutomationId={getAutomationIdPrefix} top={top} />;
  }

  let end: ReactNode = <View style={styles.counterweight} />;
  if (isHome) {
    end = <HomeHeaderButtons navigation={navigation} generateAutomationId={getAutomationIdPrefix} />;
  } else if (isLeaderboard) end = renderLeaderBoardRuleBookButton(navigation);

  return (
    // The background stays when the tab changes; only what is on it fades in.
    <View style={!hideHeaderForHomeTab && { backgroundColor: headerBackground }}>
      <AppView
        animate
        animation={hideHeaderForHomeTab ? 'fadeOutUp' : 'fadeIn'}
        duration={250}
        easing="ease-in-out"
        style={{
          backgroundColor: headerBackground,
          paddingTop: top,
          ...sidePadding,
        }}
      >
        <View style={styles.bar}>
          <HeaderMenu navigation={navigation} generateAutomationId={getAutomationIdPrefix} />
          {isLeaderboard && ApplicationSettingsHelper.isContestEnabled ? (
            <SwitchView routes={leaderboardRoutes()} activeName="leaderboard" navigation={navigation} />
          ) : (
            <View style={[styles.centre, isHome && styles.homeCentre]}>
              <Title {...props} />
            </View>
          )}
          {end}
        </View>
      </AppView>
    </View>
  );
});

/** The header over the main tabs. Its buttons depend on the current tab, the organisation and the user. */
export const HomeScreenHeader = withAutomationId(Header, {
  featureName: FeatureType.DASHBOARD,
  pageName: PageName.HOME_VIEW,
});

const styles = AppStyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', height: HEADER_HEIGHT, paddingHorizontal: 4 },
  centre: { flex: 1, minWidth: 0, alignItems: 'center', paddingHorizontal: 8 },
  homeCentre: { alignItems: 'flex-start' },
  title: { maxWidth: '100%' },
  picture: { width: 80, maxWidth: '100%', height: 44, resizeMode: 'contain' },
  counterweight: { width: 44 },
});
