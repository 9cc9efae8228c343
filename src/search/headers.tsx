import type { StackNavigationOptions } from '@react-navigation/stack';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import type { ScreenProps } from '../shell/registry';
import { SearchHeader } from './SearchHeader';

/** The new search draws its own header. */
export const searchHeader = (props: ScreenProps): StackNavigationOptions =>
  ApplicationSettingsHelper.isLumettaSearchEnabled
    ? { headerShown: false }
    : { header: () => <SearchHeader navigation={props.navigation} route={props.route} /> };
