import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';

export const EmptyDays = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.moduleEmptyVIEW}
    width={60}
    height={60}
    textType={TextType.NORMAL}
    text={fillTerms(CurrentLanguage.Language.calendar.emptyView.emptyTextForDate)}
  />
);
