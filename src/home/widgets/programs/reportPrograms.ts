import type { Program } from './Program';
import type { ProgramListViewProps } from './ProgramListView';

/** Tells a list's owner what was loaded. */
export const reportPrograms =
  ({ isEmpty, onRendered }: ProgramListViewProps) =>
  ({ length: count }: Program[]) => {
    if (count > 0) onRendered?.({ count });
    else isEmpty?.(true);
  };
