import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { ListEmptyView } from '../../ui/cards/ListEmptyView';

interface SkillEmptyViewProps {
  /** The message; by default, that there are no skills to learn. */
  text?: string;
  isOfProgram?: boolean;
}

export function SkillEmptyView({ text, isOfProgram = false }: SkillEmptyViewProps) {
  const { noConditionalSkillsMapToLearn, noSkillsMapToLearn } = CurrentLanguage.Language.module.emptyView;
  return (
    <ListEmptyView
      icon={SvgAssets.skillEmptyVIEW}
      text={fillTerms(text ?? (isOfProgram ? noConditionalSkillsMapToLearn : noSkillsMapToLearn))}
      ctrStyle={CommonStyles.emptyViewMargin}
    />
  );
}
