import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { commonHeaderBackgroundColor } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { HEADER_HEIGHT } from '../../shell/navigation/headers/commonHeader';
import { HeaderMenu } from '../../shell/navigation/headers/HeaderMenu';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { GenerateAutomationId } from '../../ui/automation';
import { SearchInputView } from '../../ui/SearchInputView';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { Touchable } from '../../ui/Touchable';
import { useSidePadding } from '../../ui/useSidePadding';
import { NotificationBell } from './NotificationBell';

interface FullSearchBarProps {
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
  /** The height of the status bar, if it covers this header. */
  top: number;
}

/** The home header with a wide search bar, for organisations that switch it on. */
export function FullSearchBar({ navigation, generateAutomationId, top }: FullSearchBarProps) {
  const sidePadding = useSidePadding();
  const { inputPlaceholder } = CurrentLanguage.Language.common;
  return (
    <View style={[styles.bar, { paddingTop: top, ...sidePadding }]}>
      <StatusBarConfiguration androidBgColor={commonHeaderBackgroundColor} />
      <View style={styles.row}>
        <HeaderMenu navigation={navigation} />
        <Touchable
          onPress={() => navigateToScreen(navigation, RouteNames.SEARCH_VIEW, { canDelayRender: false })}
          rippleInForeground
          testID="header-search-bar"
          accessibilityLabel={inputPlaceholder}
          style={styles.touchable}
        >
          <View style={styles.untouched} aria-hidden>
            <SearchInputView
              value=""
              editable={false}
              showClearButton={false}
              placeholderText={inputPlaceholder}
              containerStyle={styles.field}
            />
          </View>
        </Touchable>
        <NotificationBell navigation={navigation} generateAutomationId={generateAutomationId} />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { width: '100%', backgroundColor: commonHeaderBackgroundColor },
  row: { flexDirection: 'row', alignItems: 'center', height: HEADER_HEIGHT },
  touchable: { flex: 1, borderRadius: 8, overflow: 'hidden' },
  untouched: { pointerEvents: 'none' },
  field: {
    flexDirection: 'row-reverse',
    width: '100%',
    height: 35,
    paddingStart: 0,
    borderWidth: 0,
    backgroundColor: Theme.WHITE,
  },
});
