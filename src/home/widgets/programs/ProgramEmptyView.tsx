import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CommonStyles } from '../../../core/theme/CommonStyles';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';

/** Without a text, it says that there are no programs at all. */
export const ProgramEmptyView = ({ text }: { text?: string }) => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.programEmptyVIEW}
    width={40}
    height={40}
    textType={TextType.NORMAL}
    text={CurrentLanguage.stringTemplateParser(
      text ?? CurrentLanguage.Language.program.emptyView.noProgramMappedToYou,
    )}
    ctrStyle={CommonStyles.emptyViewMargin}
  />
);
