import { useRef } from 'react';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { FilterSortButton } from '../../../ui/filters/FilterSortButton';
import { type SortOption, SortOptionsPopup } from '../../../ui/filters/SortOptionsPopup';

interface SurveySortProps {
  options: SortOption[];
  sortKey: string;
  onSelect: (key: string) => void;
}

export function SurveySort({ options, sortKey, onSelect }: SurveySortProps) {
  const popup = useRef<ModalBoxHandle>(null);
  return (
    <>
      <FilterSortButton
        showFilter={false}
        sortBy={options.find(({ key }) => key === sortKey)?.display}
        onPressSortButton={() => popup.current?.open()}
        testID="survey-sort"
      />
      <SortOptionsPopup
        ref={popup}
        options={options}
        sortBy={sortKey}
        renderArrowImage={false}
        onSelect={onSelect}
      />
    </>
  );
}
