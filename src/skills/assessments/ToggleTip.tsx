import type { ReactNode } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';

interface ToggleTipProps {
  isVisible: boolean;
  onClose: () => void;
  /** Uses smaller text, because there is less room in a row of the skill list. */
  isFromMySkill?: boolean;
  /** The element that the tip points at. */
  children: ReactNode;
}

/** A tip which says that the learner has no manager to review their ratings. */
export const ToggleTip = ({ isFromMySkill = false, ...props }: ToggleTipProps) => (
  <Tooltip
    {...props}
    text={CurrentLanguage.Language.mySkills.managerFieldBlank}
    textType={isFromMySkill ? TextType.XSSEMIBOLD : TextType.SEMIBOLD}
  />
);
