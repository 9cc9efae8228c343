import { useEffect, useEffectEvent } from 'react';
import { fillTerms } from '../core/languages/fillTerms';
import { showFailureBriefly } from '../core/showFailure';

/** Shows a short notice that a page could not be loaded. The page itself offers a retry. */
export function useFailedLoad({ data, error }: { data: unknown; error: unknown }, text: string) {
  const hasFailed = error !== null && data === undefined;
  const showLoadFailure = useEffectEvent(() => showFailureBriefly(fillTerms(text)));
  useEffect(() => {
    if (hasFailed) showLoadFailure();
  }, [hasFailed]);
}
