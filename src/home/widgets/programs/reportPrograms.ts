import type { Program } from './Program';
import type { ProgramListViewProps } from './ProgramListView';

/** Reports to the list's parent how many programs were loaded. */
export const reportPrograms =
  ({ isEmpty, onRendered }: ProgramListViewProps) =>
  ({ length: count }: Program[]) => {
    if (count > 0) onRendered?.({ count });
    else isEmpty?.(true);
  };
