import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { parseJson } from '../../core/lib/parseJson';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { logFailure } from '../../models/logFailure';
import { push } from '../../platform/push';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useSecureWindow } from '../../shell/useSecureWindow';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { HomeViewModals } from '../popups/HomeViewModals';
import { HomeTabNavigator } from './HomeTabNavigator';
import { loadSkillScores } from './loadSkillScores';
import { useOfflineNotice } from './useOfflineNotice';

/** Asks for the permission to show push notifications. Inside a host app, the host asks for it. */
function askForNotices() {
  if (AppHelper.isInAppIntegration()) return;
  push.requestPermission().catch((failure) => logFailure('HomeTabView', failure));
}

/** The first screen after sign-in. Its effects run once for each sign-in. */
export function HomeTabView({ navigation, route }: ScreenProps) {
  const [isUpdatePending, setUpdatePending] = useState(AppHelper.getCodePushAvailability);
  useSecureWindow(RouteNames.HOME_TAB_TRIGGER);
  useOfflineNotice(navigation);

  useAppEvent('homeviewmodals:enable', () => setUpdatePending(false));
  useAppEvent('chat:received', (text) => {
    const message = parseJson(text);
    if (message) AppEvents.fire('chat:messageReceived', message.messageId, message);
  });
  useAppEvent('navigateToSkillDetailsView', ({ skillId }) =>
    navigateToScreen(navigation, RouteNames.SKILL_DETAILED_VIEW, { skill: { skillId } }),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each sign-in
  useEffect(() => {
    askForNotices();
    // A parent of this screen counts the notifications. It starts to listen only after this effect.
    queueMicrotask(() => AppEvents.fire('inappnotification:refresh'));
    if (ApplicationSettingsHelper.canShowSkillScores) void loadSkillScores();
    // The user opened a post that they may not read. Its screen sent them back here: take them to the feed.
    if (route.params?.isFromRestrictedBuzzView === true) {
      navigation.setParams({ isFromRestrictedBuzzView: false });
      const { BUZZ_TAB_TRIGGER, MULTI_TYPE_BUZZ_TAB_TRIGGER } = RouteNames;
      const feed = [BUZZ_TAB_TRIGGER, MULTI_TYPE_BUZZ_TAB_TRIGGER].find((name) =>
        navigation.getState().routeNames.includes(name),
      );
      if (feed) navigateToScreen(navigation, feed);
    }
  }, []);

  return (
    <>
      <View style={CommonStyles.flex}>
        <StatusBarConfiguration />
        <HomeTabNavigator navigation={navigation} route={route} />
      </View>
      {!isUpdatePending && <HomeViewModals navigation={navigation} route={route} />}
    </>
  );
}
