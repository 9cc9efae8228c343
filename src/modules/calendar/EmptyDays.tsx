import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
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
    text={inOwnTerms(CurrentLanguage.Language.calendar.emptyView.emptyTextForDate)}
  />
);
