import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ScreenProps } from '../../registry';
import { StackScreenHeader } from './StackScreenHeader';

/** The header that a screen controls through its route's parameters. */
export const sharedHeader = (props: ScreenProps): StackNavigationOptions => ({
  header: () => (
    <StackScreenHeader
      ref={props.route.params?.headerRef}
      navigation={props.navigation}
      route={props.route}
    />
  ),
});
