import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';

/** `isNarrowed`: there may be more without the search or the filters. */
export const TodoEmptyView = ({ isNarrowed = false }: { isNarrowed?: boolean }) => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.moduleEmptyVIEW}
    width={40}
    height={40}
    textType={TextType.NORMAL}
    text={
      isNarrowed
        ? CurrentLanguage.Language.common.emptyView.noResultFound
        : CurrentLanguage.stringTemplateParser(CurrentLanguage.Language.module.emptyView.toDoListEmpty)
    }
  />
);
