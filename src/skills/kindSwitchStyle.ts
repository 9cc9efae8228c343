import type { ViewStyle } from 'react-native';

/** The row that holds `RenderTopFilter` above a skill's lists. */
export const kindSwitchStyle: ViewStyle = { height: 60, marginTop: 10, justifyContent: 'center' };
