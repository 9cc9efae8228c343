import { parseJson } from '../../../core/lib/parseJson';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { LearningPartner } from '../../../modules/lists/ExploreModulesDataHelper';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { CommonHelper } from '../../../ui/lists/CommonHelper';
import { NewSearchFilterKeys } from '../../../ui/lists/filters/filterKeys';

const AGGREGATOR = 'aggregator_id';

/** Some providers pass on the courses of others: those are found by the provider's number, not by its name. */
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

/** Looks for a provider's courses. */
export function openPartnerSearch(partner: LearningPartner, navigation: any) {
  navigateToScreen(navigation, RouteNames.SEARCH_VIEW, {
    ...filtersOf(partner),
    disabledSelectedFilter: false,
    canDelayRender: true,
    triggerAutomaticSearch: true,
    searchText: ApplicationSettingsHelper.isLumettaSearchEnabled ? '' : partner.partnerKeyword,
  });
}
