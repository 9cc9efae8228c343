import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppEmptyDataView } from '../../ui/EmptyDataView';

/** Shown in place of the home's tabs when the organisation has switched none on. */
export const TabsEmptyView = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.moduleEmptyVIEW}
    width={EMPTY_VIEW_SVG_WIDTH}
    height={EMPTY_VIEW_SVG_HEIGHT}
    text={CurrentLanguage.Language.common.threeDots}
  />
);
