import { RefreshControl, type RefreshControlProps } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

/** Pull to refresh for any scroll view: `refreshControl={<AppRefreshControl refreshing onRefresh />}`. */
export function AppRefreshControl(props: RefreshControlProps) {
  const { ACCENTCOLOR } = CurrentTheme.Theme;
  return <RefreshControl colors={[ACCENTCOLOR]} tintColor={ACCENTCOLOR} {...props} />;
}
