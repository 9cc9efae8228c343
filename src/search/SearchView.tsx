import { useState } from 'react';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { loadable } from '../shell/loadable';
import type { ScreenProps } from '../shell/registry';

const AssistedSearch = loadable(async () => (await import('./assisted/ExploreSearchView')).ExploreSearchView);
const PlainSearch = loadable(async () => (await import('./ExploreSearchView')).ExploreSearchView);

/** Opens the new or the old search, whichever the organisation has. */
export function SearchView(props: ScreenProps<'SEARCH_VIEW'>) {
  const [Search] = useState(() =>
    ApplicationSettingsHelper.isLumettaSearchEnabled ? AssistedSearch : PlainSearch,
  );
  return <Search {...props} />;
}
