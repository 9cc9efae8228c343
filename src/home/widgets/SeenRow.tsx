import type { ReactNode } from 'react';

interface SeenRowProps {
  /** What screen readers call the row until it has loaded. */
  name: string;
  /** Called once, when enough of the row has been on screen for long enough. */
  onSeen?: () => void;
  children: ReactNode;
}

/** Whether the list itself reports which of its rows have been seen. */
export const doesListReport = true;

export const SeenRow = ({ children }: SeenRowProps) => children;
