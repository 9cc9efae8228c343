import type { ReactNode } from 'react';
import { BarOnScreens } from '../platform/barOnScreens';
import { statusBarBackgrounds } from './statusBarBackgrounds';

/** Around the navigators: passes on to their screens what the newest one asks of the status bar. */
export const StatusBarOnScreens = ({ children }: { children: ReactNode }) => (
  <BarOnScreens look={statusBarBackgrounds.use().at(-1)}>{children}</BarOnScreens>
);
