import { I18nManager } from 'react-native';

export interface LayoutDirection {
  isRTL(): boolean;
  /** Saves the direction. The layout changes at the next start. */
  setRTL(isRTL: boolean): void;
}

export const layoutDirection: LayoutDirection = {
  isRTL: () => I18nManager.isRTL,
  setRTL: (isRTL) => {
    I18nManager.allowRTL(isRTL);
    I18nManager.forceRTL(isRTL);
  },
};
