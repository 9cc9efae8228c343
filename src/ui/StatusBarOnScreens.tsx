import type { ReactNode } from 'react';
import { BarOnScreens } from '../platform/barOnScreens';
import { statusBarBackgrounds } from './statusBarBackgrounds';

/** Goes around the navigators: gives all their screens the status bar that the newest one asks for. */
export const StatusBarOnScreens = ({ children }: { children: ReactNode }) => (
  <BarOnScreens look={statusBarBackgrounds.use().at(-1)}>{children}</BarOnScreens>
);
