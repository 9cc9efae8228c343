import type { StackNavigationOptions } from '@react-navigation/stack';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CommonStyles, commonHeaderTintColor } from '../../../core/theme/CommonStyles';
import type { ScreenProps } from '../../registry';
import { pop } from './backRules';
import { HeaderBack } from './HeaderBack';
import { HeaderMenu } from './HeaderMenu';

/** The height of a header without the status bar. */
export const HEADER_HEIGHT = 44;

/** The options that all headers share; a route's own options override them. */
export function commonHeader(props: ScreenProps): StackNavigationOptions {
  const { title, headerTitle } = props.route.params ?? {};
  return {
    title: title || headerTitle || '',
    headerStyle: CommonStyles.headerStyle,
    headerShadowVisible: false,
    headerTintColor: commonHeaderTintColor,
    headerTitleStyle: CommonStyles.headerTitleStyle,
    // Otherwise, iPhones keep room for a text beside the arrow, which no header has.
    headerBackButtonDisplayMode: 'minimal',
    headerTitleAlign: PlatformHelper.isiOS() ? 'center' : 'left',
    // A long title is shortened, not the controls beside it.
    headerTitleContainerStyle: { flexShrink: 1 },
    headerLeftContainerStyle: { flexBasis: 'auto' },
    headerRightContainerStyle: { flexBasis: 'auto' },
    // The first screen of the stack cannot go back: it shows the menu button.
    headerLeft: ({ canGoBack }) =>
      canGoBack ? <HeaderBack onPress={() => pop(props)} /> : <HeaderMenu navigation={props.navigation} />,
  };
}
