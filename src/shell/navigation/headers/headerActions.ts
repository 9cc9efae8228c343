import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { ImageAssets } from '../../../core/theme/ImageAssets';

export interface HeaderAction {
  key: string;
  icon: GlyphName;
  label: string;
  onPress?: () => void;
  isBusy?: boolean;
  /** A text beside the icon. */
  title?: string;
  /** The text that a press shows in a bubble below the icon. */
  hint?: string;
}

/** Actions that the header carries out itself. */
interface HeaderOperations {
  openSearch(): void;
  openFilter(): void;
}

/** The icons that a screen has switched on through its route's parameters, in the order of the header. */
export function headerActions(params: Record<string, any>, operations: HeaderOperations): HeaderAction[] {
  const { common, filter, header, module } = CurrentLanguage.Language;
  const { iconWithLabel } = params;
  const all: [isShown: unknown, action: HeaderAction][] = [
    [
      params.canShowViewAs,
      { key: 'View-As-Icon', icon: ImageAssets.showSVG, label: header.viewAs, onPress: params.onPressViewAs },
    ],
    [
      params.canShowDownloadIcon,
      {
        key: 'Download-Icon',
        icon: ImageAssets.downloadSVG,
        label: header.download,
        onPress: params.onPressDownload,
        isBusy: Boolean(params.showSpinner),
      },
    ],
    [
      params.enableSearch,
      {
        key: 'Search-Icon',
        icon: ImageAssets.searchSVG,
        label: common.inputPlaceholderSearch,
        onPress: operations.openSearch,
      },
    ],
    [
      params.canShowSortIcon,
      {
        key: 'Sort-Icon',
        icon: ImageAssets.sortIcon,
        label: filter.sortTitle,
        onPress: params.onClickSortIcon,
      },
    ],
    [
      params.enableFilter,
      {
        key: 'Filter-Icon',
        icon: ImageAssets.filter,
        label: common.filterTitle,
        onPress: operations.openFilter,
      },
    ],
    [
      params.canShowInfoIcon,
      {
        key: 'Information-Icon',
        icon: ImageAssets.information,
        label: header.information,
        hint: fillTerms(module.timePeriodTooltipInfoText),
      },
    ],
    [
      iconWithLabel,
      {
        key: iconWithLabel?.icon ?? 'Action-Icon',
        icon: ImageAssets.endSession,
        label: iconWithLabel?.buttonTitle || common.moreOptionsText,
        onPress: iconWithLabel?.onPress,
        title: iconWithLabel?.buttonTitle,
      },
    ],
  ];
  return all.flatMap(([isShown, action]) => (isShown ? [action] : []));
}
