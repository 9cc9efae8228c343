import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { GlobalContext } from '../../shell/home/GlobalContext';
import type { MainTabRow } from '../../shell/registry';
import { TextType } from '../../ui/AppText';
import { automationIdGenerator, FeatureType, PageName } from '../../ui/automation';
import { NotificationDots } from '../../ui/NotificationDots';
import { AppImage } from '../../ui/pictures/AppImage';

interface MainTabIconProps {
  tab: MainTabRow;
  isFocused: boolean;
  color: string;
}

const generateAutomationId = automationIdGenerator(FeatureType.DASHBOARD, PageName.HOME_VIEW);

export function MainTabIcon({ tab, isFocused, color }: MainTabIconProps) {
  const counts = useContext(GlobalContext);
  const unread = tab.countUnread?.(counts) ?? 0;
  const { focused, unfocused, size = 24 } = tab.icon;
  return (
    <View style={styles.icon}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={isFocused ? focused : unfocused}
        size={size}
        tintColor={color}
        uniqueId={tab.uniqueId}
        generateAutomationId={generateAutomationId}
      />
      {unread > 0 && (
        <NotificationDots
          count={unread}
          textType={TextType.XXSBOLD}
          oddSize
          containerStyle={CommonStyles.chatNotification}
        />
      )}
    </View>
  );
}

// The fixed height keeps the labels in one line, even below smaller icons.
const styles = StyleSheet.create({ icon: { height: 24, justifyContent: 'center' } });
