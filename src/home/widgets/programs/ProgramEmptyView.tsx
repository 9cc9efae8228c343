import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { CommonStyles } from '../../../core/theme/CommonStyles';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { ListEmptyView } from '../../../ui/cards/ListEmptyView';

/** Without `text`, the view says that there are no programs at all. */
export const ProgramEmptyView = ({ text }: { text?: string }) => (
  <ListEmptyView
    icon={SvgAssets.programEmptyVIEW}
    text={fillTerms(text ?? CurrentLanguage.Language.program.emptyView.noProgramMappedToYou)}
    ctrStyle={CommonStyles.emptyViewMargin}
  />
);
