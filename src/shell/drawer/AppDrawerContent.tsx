import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useReducer, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { DrawerNavigation } from '../../core/Navigation';
import type { AppUser } from '../../core/session/types';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppBrowserHelper } from '../../ui/AppBrowserHelper';
import { AppText, TextType } from '../../ui/AppText';
import { FeatureType, type GenerateAutomationId, PageName } from '../../ui/automation';
import { AppErrorView } from '../../ui/ErrorView';
import { ScrollView } from '../../ui/lists/ScrollView';
import { openLink } from '../../ui/openLink';
import { openSystemAddress } from '../../ui/openSystemAddress';
import { Touchable } from '../../ui/Touchable';
import { useSidePadding } from '../../ui/useSidePadding';
import { withAutomationId } from '../../ui/withAutomationId';
import { loadable } from '../loadable';
import type { AppState } from '../store/configureStore';
import { DrawerEntryRow } from './DrawerEntryRow';
import { DrawerProfile } from './DrawerProfile';
import { DrawerRow } from './DrawerRow';
import { type ExtraLink, extraLinks } from './extraLinks';
import { getDrawerRoutes } from './getDrawerRoutes';
import { openHomeScreen } from './openHomeScreen';
import { useLogOut } from './useLogOut';
import { useUpdateCheck } from './useUpdateCheck';

const LOG_OUT_ID = '1705513588386';

interface DrawerProps {
  navigation: DrawerNavigation;
  getAutomationIdPrefix?: GenerateAutomationId;
}

const loadUpdateModal = async () => (await import('../updates/CodePushUpdateModal')).CodePushUpdateModal;

/** The running version of the app; a press looks for a newer one. */
function DrawerVersion() {
  const [version, setVersion] = useState('');
  const { release, checkForCodePushUpdate, closeUpdate } = useUpdateCheck();
  useEffect(() => {
    AppHelper.fetchBundleVersion().then(setVersion, () => undefined);
  }, []);
  const CodePushUpdateModal = release && loadable(loadUpdateModal, { isQuiet: true });
  return (
    <>
      <Touchable onPress={() => checkForCodePushUpdate()} testID="drawer-version" style={styles.version}>
        <AppText type={TextType.SSEMIBOLD} style={styles.versionText}>
          {version}
        </AppText>
      </Touchable>
      {CodePushUpdateModal && (
        <CodePushUpdateModal showUpdateModal isMandatory={release.isMandatory} onCloseModal={closeUpdate} />
      )}
    </>
  );
}

type MenuProps = DrawerProps & { user: AppUser };

/** The entries of the features, then the organisation's own links. */
function Entries({ user, navigation, getAutomationIdPrefix }: MenuProps) {
  const [links] = useState(extraLinks);
  const openExtra = ({ url, name, canOpenInWebView, canOpenInAppBrowser }: ExtraLink) => {
    if (openSystemAddress(url)) return;
    if (canOpenInWebView) {
      openHomeScreen(navigation, ['CUSTOM_WEB_URL_WITH_PARAMS_VIEW'], { url, title: name });
    } else void (canOpenInAppBrowser ? AppBrowserHelper.openUrl(url) : openLink(url));
  };
  return (
    <>
      {getDrawerRoutes(user).map((entry) => (
        <DrawerEntryRow
          key={entry.key}
          entry={entry}
          navigation={navigation}
          generateAutomationId={getAutomationIdPrefix}
        />
      ))}
      {links.map((link) => (
        <DrawerRow
          key={link.key}
          title={link.name}
          onPress={() => openExtra(link)}
          testID={`drawer-link-${link.key}`}
        />
      ))}
    </>
  );
}

function Menu(props: MenuProps) {
  const { user, navigation, getAutomationIdPrefix } = props;
  const { bottom, top } = useSafeAreaInsets();
  // When a phone is in landscape, the camera may cover the edge from which the menu comes.
  const besideCamera = { paddingStart: useSidePadding().paddingStart };
  const { isLoggingOut, leave } = useLogOut(navigation.getParent());
  const { drawer } = CurrentLanguage.Language;
  const canLogOut = !AppHelper.isInAppIntegration() && ApplicationSettingsHelper.isAllowLogout;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  return (
    <LinearGradient colors={[PRIMARYCOLOR, WHITE]} style={[CommonStyles.flex, { paddingTop: top }]}>
      <View style={[styles.profile, besideCamera]}>
        <DrawerProfile user={user} onPress={() => openHomeScreen(navigation, ['MY_PROFILE_VIEW'])} />
      </View>
      <ScrollView
        bounces={false}
        showsVerticalScrollIndicator={false}
        style={styles.menu}
        contentContainerStyle={[styles.entries, besideCamera]}
      >
        {/* If an entry fails, only the entries disappear: people can still log out. */}
        <AppErrorView isForDrawingOnly>
          <Entries {...props} />
        </AppErrorView>
        <View style={styles.rule} />
        {canLogOut && (
          <DrawerRow
            title={isLoggingOut ? drawer.logoutMessage : drawer.logoutText}
            onPress={leave}
            isBusy={isLoggingOut}
            uniqueId={LOG_OUT_ID}
            generateAutomationId={getAutomationIdPrefix}
          />
        )}
      </ScrollView>
      <View style={[styles.footer, besideCamera, { paddingBottom: bottom }]}>
        <DrawerVersion />
      </View>
    </LinearGradient>
  );
}

function Drawer(props: DrawerProps) {
  // Re-renders the menu when the user or the language changes.
  useSelector((state: AppState) => state.userDetails);
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useAppEvent('ownUserChanged', redraw);
  const user: AppUser | null = AppHelper.getAppUser();
  return user && <Menu {...props} user={user} />;
}

/** The signed-in person's menu. */
export const AppDrawerContent = withAutomationId(Drawer, {
  featureName: FeatureType.DASHBOARD,
  pageName: PageName.DRAWER_HOME_ITEM,
});

const { Theme } = CurrentTheme;

// Lets a little of the menu's gradient through.
const veil = { backgroundColor: ColorHelper(Theme.BACKGROUNDCOLOR).alpha(0.8).css() };

const styles = AppStyleSheet.create({
  profile: { backgroundColor: Theme.PRIMARYCOLOR },
  menu: { flex: 1, ...veil },
  entries: { paddingTop: 8, paddingBottom: 16 },
  rule: {
    height: 1,
    marginVertical: 8,
    marginHorizontal: 20,
    backgroundColor: ColorHelper(Theme.TEXTCOLOR).alpha(0.15).css(),
  },
  footer: veil,
  version: { alignItems: 'center', padding: 12 },
  versionText: { color: Theme.TEXTCOLORFIVE },
});
