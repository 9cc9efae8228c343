import type { ViewStyle } from 'react-native';

/** Style of the row above a skill's lists that contains `RenderTopFilter`. */
export const kindSwitchStyle: ViewStyle = { height: 60, marginTop: 10, justifyContent: 'center' };
