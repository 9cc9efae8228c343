import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../../core/languages/inOwnTerms';
import { CommonStyles } from '../../../core/theme/CommonStyles';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { ListEmptyView } from '../../../modules/cards/ListEmptyView';

/** Without `text`, the view says that there are no programs at all. */
export const ProgramEmptyView = ({ text }: { text?: string }) => (
  <ListEmptyView
    icon={SvgAssets.programEmptyVIEW}
    text={inOwnTerms(text ?? CurrentLanguage.Language.program.emptyView.noProgramMappedToYou)}
    ctrStyle={CommonStyles.emptyViewMargin}
  />
);
