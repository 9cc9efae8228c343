import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CommonStyles } from '../../../core/theme/CommonStyles';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';

interface SkillEmptyViewProps {
  /** Without it, that there are no skills at all. */
  text?: string;
  isOfProgram?: boolean;
}

export function SkillEmptyView({ text, isOfProgram = false }: SkillEmptyViewProps) {
  const { noConditionalSkillsMapToLearn, noSkillsMapToLearn } = CurrentLanguage.Language.module.emptyView;
  return (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.skillEmptyVIEW}
      width={40}
      height={40}
      textType={TextType.NORMAL}
      text={CurrentLanguage.stringTemplateParser(
        text ?? (isOfProgram ? noConditionalSkillsMapToLearn : noSkillsMapToLearn),
      )}
      ctrStyle={CommonStyles.emptyViewMargin}
    />
  );
}
