import { useEffect, useState } from 'react';
import { useLatest } from '../ui/useLatest';
import { type CodeRemedy, findCodeRemedy } from './findCodeRemedy';

/** What a view offers in place of code that could not be loaded. Undefined until that is known. */
export function useCodeRetry(hasRetried: boolean, retry: () => void): CodeRemedy | undefined {
  const [remedy, setRemedy] = useState<CodeRemedy>();
  const latest = useLatest(retry);
  useEffect(() => {
    void findCodeRemedy(hasRetried, () => latest.current()).then(setRemedy);
  }, [hasRetried]);
  return remedy;
}
