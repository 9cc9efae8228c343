import { parseJson } from '../../../core/lib/parseJson';
import type { Navigation } from '../../../core/Navigation';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { LearningPartner } from '../../../modules/lists/ExploreModulesDataHelper';
import { openSearch } from '../../../search/openSearch';
import { CommonHelper } from '../../../ui/CommonHelper';
import { NewSearchFilterKeys } from '../../../ui/filters/filterKeys';

const AGGREGATOR = 'aggregator_id';

/**
 * Search filters for a provider's courses. A provider that passes on the courses of others is found by its
 * id, not by its name.
 */
function filtersOf({ partnerId, partnerName, searchFilter }: LearningPartner) {
  if (parseJson(searchFilter)?.fieldName === AGGREGATOR) {
    return {
      newSearchParam: {},
      additionalNewSearchParam: { field: AGGREGATOR, value: String(partnerId), type: 'exact' },
    };
  }
  const name = String(partnerName ?? '').toLowerCase();
  return {
    newSearchParam: {
      filters: CommonHelper.createFilterParameter(NewSearchFilterKeys.PROVIDER, name),
      searchParam: '',
    },
    additionalNewSearchParam: null,
  };
}

/** Opens a search for a provider's courses. */
export function openPartnerSearch(partner: LearningPartner, navigation: Navigation) {
  const searchText = ApplicationSettingsHelper.isLumettaSearchEnabled ? '' : partner.partnerKeyword;
  openSearch(searchText, navigation, { ...filtersOf(partner), disabledSelectedFilter: false });
}
