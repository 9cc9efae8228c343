import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FollowingStatus } from './requests';

/** The filters for the list of creators, with nothing selected. */
export function defaultFilters(): FilterCategory[] {
  const { connections, following, notFollowing } = CurrentLanguage.Language.creatorEconomy;
  return [
    {
      key: 'connections',
      fieldName: connections,
      options: [
        { label: following, value: FollowingStatus.FOLLOWING, isSelected: false },
        { label: notFollowing, value: FollowingStatus.NOT_FOLLOWING, isSelected: false },
      ],
    },
  ];
}
