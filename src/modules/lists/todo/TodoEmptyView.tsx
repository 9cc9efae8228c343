import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { ListEmptyView } from '../../../ui/cards/ListEmptyView';

/** With `isNarrowed`, a search or filters are active, and there may be modules without them. */
export const TodoEmptyView = ({ isNarrowed = false }: { isNarrowed?: boolean }) => (
  <ListEmptyView
    icon={SvgAssets.moduleEmptyVIEW}
    text={
      isNarrowed
        ? CurrentLanguage.Language.common.emptyView.noResultFound
        : fillTerms(CurrentLanguage.Language.module.emptyView.toDoListEmpty)
    }
  />
);
