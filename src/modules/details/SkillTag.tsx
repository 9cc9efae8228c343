import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppTag } from '../../ui/AppTag';
import { TextType } from '../../ui/AppText';
import { LoadingDots } from './LoadingDots';
import type { SkillEntry } from './useSkillMapping';

interface SkillTagProps {
  skill: SkillEntry;
  isLoading?: boolean;
  /** Called to add the skill to the learner's own. */
  onPress?: () => void;
}

/** A skill of the module, with a tick if the learner has it. */
export function SkillTag({ skill: { skillName, isMapped }, isLoading = false, onPress }: SkillTagProps) {
  const color = CurrentTheme.Theme.PRIMARYCOLOR;
  const icon = isMapped ? ImageAssets.tickSVG : ImageAssets.addSVG;
  return (
    <AppTag
      text={isLoading ? '' : skillName}
      textType={TextType.XSMEDIUM}
      textStyle={{ color }}
      showLoadingIcon={isLoading}
      customIcon={isLoading ? <LoadingDots /> : undefined}
      icon={onPress || isMapped ? icon : undefined}
      tintColor={color}
      disabled={isLoading || isMapped || !onPress}
      onPress={onPress}
      ctrStyle={[styles.tag, isMapped && styles.mapped]}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tag: { maxWidth: '100%', borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.WHITE },
  mapped: {
    borderColor: Theme.TRANSPARENT,
    backgroundColor: ColorHelper(Theme.PRIMARYCOLOR).alpha(0.05).css(),
  },
});
