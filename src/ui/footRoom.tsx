import { createContext, useContext } from 'react';
import { View, type ViewProps } from 'react-native';
import { useFootInset } from './useFootInset';

/** Whether what lies around a page keeps clear of the device's own bar already, as the main tabs do. */
export const FootIsClear = createContext(false);

/** A page that ends above the device's bar, by its own style or by what follows it. */
export const ClearPage = ({ isClear = true, ...props }: ViewProps & { isClear?: boolean }) => (
  <FootIsClear value={isClear}>
    <View {...props} />
  </FootIsClear>
);

/** What a page itself has to leave free at its foot. */
export function useFootRoom(): number {
  const inset = useFootInset();
  return useContext(FootIsClear) ? 0 : inset;
}
