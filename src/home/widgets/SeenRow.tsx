import type { ReactNode } from 'react';

interface SeenRowProps {
  /** What the row is called before it has loaded. */
  name: string;
  /** Called once, when enough of the row has been on screen for long enough. */
  onSeen?: () => void;
  children: ReactNode;
}

/** Whether the list itself tells which of its rows have been seen. */
export const doesListReport = true;

export const SeenRow = ({ children }: SeenRowProps) => children;
