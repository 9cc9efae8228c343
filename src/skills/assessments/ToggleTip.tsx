import type { ReactNode } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';

interface ToggleTipProps {
  isVisible: boolean;
  onClose: () => void;
  /** In a row of the skill list there is less room: the text is smaller, and is shown above the element. */
  isFromMySkill?: boolean;
  /** The element that the tip points at. */
  children: ReactNode;
}

/** A tip which says that the learner has no manager to review their ratings. */
export const ToggleTip = ({ isFromMySkill = false, ...props }: ToggleTipProps) => (
  <Tooltip
    {...props}
    isAbove={isFromMySkill}
    text={CurrentLanguage.Language.mySkills.managerFieldBlank}
    textType={isFromMySkill ? TextType.XSSEMIBOLD : TextType.SEMIBOLD}
    color={CurrentTheme.Theme.BLACK}
  />
);
