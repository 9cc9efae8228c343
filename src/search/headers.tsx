import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ScreenProps } from '../shell/registry';
import { SearchHeader } from './SearchHeader';

export const searchHeader = (props: ScreenProps): StackNavigationOptions => ({
  header: () => <SearchHeader navigation={props.navigation} route={props.route} />,
});
