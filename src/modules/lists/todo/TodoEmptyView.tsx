import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../../core/languages/inOwnTerms';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { ListEmptyView } from '../../cards/ListEmptyView';

/** `isNarrowed`: there may be more without the search or the filters. */
export const TodoEmptyView = ({ isNarrowed = false }: { isNarrowed?: boolean }) => (
  <ListEmptyView
    icon={SvgAssets.moduleEmptyVIEW}
    text={
      isNarrowed
        ? CurrentLanguage.Language.common.emptyView.noResultFound
        : inOwnTerms(CurrentLanguage.Language.module.emptyView.toDoListEmpty)
    }
  />
);
