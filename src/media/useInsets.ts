import { use } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

const none = { top: 0, bottom: 0, left: 0, right: 0 };

/** What the device covers of the screen; nothing where no provider says so. */
export const useInsets = () => use(SafeAreaInsetsContext) ?? none;
