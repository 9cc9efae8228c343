import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';

export const TodoEmptyView = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.moduleEmptyVIEW}
    width={40}
    height={40}
    textType={TextType.NORMAL}
    text={CurrentLanguage.stringTemplateParser(CurrentLanguage.Language.module.emptyView.toDoListEmpty)}
  />
);
