import { useEffect, useEffectEvent } from 'react';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { showFailureBriefly } from '../core/showFailure';

/** Says in passing that a page could not be loaded. The page itself offers a retry. */
export function useFailedLoad({ data, error }: { data: unknown; error: unknown }, text: string) {
  const hasFailed = error !== null && data === undefined;
  const sayFailure = useEffectEvent(() => showFailureBriefly(inOwnTerms(text)));
  useEffect(() => {
    if (hasFailed) sayFailure();
  }, [hasFailed]);
}
