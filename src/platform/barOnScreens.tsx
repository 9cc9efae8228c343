import type { ReactNode } from 'react';

export interface BarLook {
  style: 'light' | 'dark' | 'auto';
  isHidden: boolean;
}

/** Only iPhones ask each screen how the status bar should look. */
export const BarOnScreens = ({ children }: { look: BarLook | undefined; children: ReactNode }) => children;
