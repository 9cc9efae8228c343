import { useState } from 'react';
import { type LoadOptions, useLoad } from '../ui/lists/useLoad';

/** How many loads of activities have succeeded. */
let loaded = 0;

/**
 * Loads an activity for one visit. Whoever opens an activity again while its last screen is still sliding out must not
 * get what the last visit has loaded: the usage of that visit would be overwritten, and a quiz that was handed in would
 * be open again. But a load that is still running goes on.
 */
export function useActivityLoad<Data>({ key, load, ...options }: LoadOptions<Data>) {
  const [visit] = useState(() => loaded);
  return useLoad({
    ...options,
    key: [...key, visit],
    load: async (context) => {
      const data = await load(context);
      loaded += 1;
      return data;
    },
  });
}
