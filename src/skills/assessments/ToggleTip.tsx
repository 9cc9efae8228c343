import type { ReactNode } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';

interface ToggleTipProps {
  isVisible: boolean;
  onClose: () => void;
  /** A row of the skill list has less room. */
  isFromMySkill?: boolean;
  /** What the tip points at. */
  children: ReactNode;
}

/** Says that the learner has no manager who could look at the ratings. */
export const ToggleTip = ({ isFromMySkill = false, ...props }: ToggleTipProps) => (
  <Tooltip
    {...props}
    text={CurrentLanguage.Language.mySkills.managerFieldBlank}
    textType={isFromMySkill ? TextType.XSSEMIBOLD : TextType.SEMIBOLD}
  />
);
