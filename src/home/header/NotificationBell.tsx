import { useContext } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles, commonHeaderTintColor } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { GlobalContext } from '../../shell/home/GlobalContext';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AnimatedView } from '../../ui/AnimatedView';
import type { GenerateAutomationId } from '../../ui/automation';
import { NotificationDots } from '../../ui/NotificationDots';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';

interface NotificationBellProps {
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
}

/** Opens the notification centre. The bell swings when something there is unread. */
export function NotificationBell({ navigation, generateAutomationId }: NotificationBellProps) {
  const { unreadNotificationCount = -1 } = useContext(GlobalContext);
  const { title, notificationWithCount } = CurrentLanguage.Language.notification;
  const hasUnread = unreadNotificationCount > 0;
  const bell = (
    <AppImage
      fontIcon
      renderOnlyIcon
      source={ImageAssets.notificationUnFilled}
      svgName={SvgAssets.notificationVIEW}
      size={24}
      tintColor={commonHeaderTintColor}
      uniqueId="1705993801973"
      generateAutomationId={generateAutomationId}
    />
  );
  return (
    <Touchable
      onPress={() => navigateToScreen(navigation, RouteNames.NOTIFICATION_VIEW)}
      borderLessRipple
      testID="header-notifications"
      accessibilityLabel={
        hasUnread ? fillTerms(notificationWithCount, { count: unreadNotificationCount }) : title
      }
      style={CommonStyles.topBarButtonContainer}
    >
      {hasUnread ? (
        <View>
          <AnimatedView animation="swing" duration={1000} iterationCount={2} iterationDelay={100}>
            {bell}
          </AnimatedView>
          <NotificationDots containerStyle={styles.dot} />
        </View>
      ) : (
        bell
      )}
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  dot: {
    top: 0,
    end: 2,
    width: 8,
    minWidth: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: Theme.NOTIFICATIONDOT,
  },
});
