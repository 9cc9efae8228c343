import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CommonStyles, commonHeaderTintColor } from '../../../core/theme/CommonStyles';
import { AppText, TextType } from '../../../ui/AppText';
import { BarStyle, StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { useSidePadding } from '../../../ui/useSidePadding';
import { deepLinkBack } from './backRules';
import { HEADER_HEIGHT } from './commonHeader';
import { HeaderBack } from './HeaderBack';

interface AppHeaderValues {
  canShowTitle?: boolean;
  canShowBack?: boolean;
  title?: string;
  isDeepLinking?: boolean;
  headerStyle?: StyleProp<ViewStyle>;
}

interface AppHeaderProps extends AppHeaderValues {
  navigation: Navigation | Pick<Navigation, 'goBack'>;
  /** If the route has parameters, they are used instead of the props. */
  route?: { params?: AppHeaderValues };
}

/** A plain title bar for screens that get none from a navigator. */
export function AppHeader({ navigation, route, ...own }: AppHeaderProps) {
  const { top } = useSafeAreaInsets();
  const sidePadding = useSidePadding();
  const params = route?.params ?? own;
  const { canShowTitle = true, canShowBack = true, title = '', headerStyle } = params;
  const goBack = () => {
    if ('popTo' in navigation) deepLinkBack({ navigation, route: { key: '', name: '', params } });
    else navigation.goBack();
  };
  return (
    <View
      style={[
        CommonStyles.headerStyle,
        CommonStyles.shadowView,
        { height: HEADER_HEIGHT + top, paddingTop: top },
        headerStyle,
      ]}
    >
      <StatusBarConfiguration barStyle={BarStyle.LIGHT} />
      <View style={[styles.row, sidePadding]}>
        {canShowTitle && (
          <AppText
            type={TextType.BOLD}
            numberOfLines={1}
            accessibilityRole="header"
            headingLevel={1}
            style={styles.title}
          >
            {title}
          </AppText>
        )}
        {canShowBack && <HeaderBack onPress={goBack} />}
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  title: {
    position: 'absolute',
    start: 0,
    end: 0,
    paddingHorizontal: 44,
    color: commonHeaderTintColor,
    textAlign: 'center',
  },
});
