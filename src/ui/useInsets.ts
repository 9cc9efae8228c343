import { use } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

const none = { top: 0, bottom: 0, left: 0, right: 0 };

/** How much of each screen edge the device covers (notch, status bar). All 0 outside a safe-area provider. */
export const useInsets = () => use(SafeAreaInsetsContext) ?? none;
