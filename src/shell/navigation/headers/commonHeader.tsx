import type { StackNavigationOptions } from '@react-navigation/stack';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CommonStyles, commonHeaderTintColor } from '../../../core/theme/CommonStyles';
import type { ScreenProps } from '../../registry';
import { pop } from './backRules';
import { HeaderBack } from './HeaderBack';
import { HeaderMenu } from './HeaderMenu';

/** Without the status bar's part. */
export const HEADER_HEIGHT = 44;

/** The look of every header; a route's own options are laid over it. */
export function commonHeader(props: ScreenProps): StackNavigationOptions {
  const { title, headerTitle } = props.route.params ?? {};
  return {
    title: title || headerTitle || '',
    headerStyle: CommonStyles.headerStyle,
    headerShadowVisible: false,
    headerTintColor: commonHeaderTintColor,
    headerTitleStyle: CommonStyles.headerTitleStyle,
    headerTitleAlign: PlatformHelper.isiOS() ? 'center' : 'left',
    // A long title gives way to the controls beside it.
    headerTitleContainerStyle: { flexShrink: 1 },
    headerLeftContainerStyle: { flexBasis: 'auto' },
    headerRightContainerStyle: { flexBasis: 'auto' },
    // The first screen of the stack has nowhere to go back to, but the menu.
    headerLeft: ({ canGoBack }) =>
      canGoBack ? <HeaderBack onPress={() => pop(props)} /> : <HeaderMenu navigation={props.navigation} />,
  };
}
