import { useRef } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import type { Navigation } from '../../core/Navigation';
import type { SkillRecord } from '../../models/Skill';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { showSkillFailure } from '../showSkillFailure';
import { MySkillRowItem } from './MySkillRowItem';
import { setSkillPinning } from './requests';
import { useSkillAssessments } from './useSkillAssessments';

interface SkillCardsOptions {
  navigation: Navigation;
  horizontal: boolean;
  /** Hides the button that starts an assessment. */
  isShowEnrolledSkill?: boolean;
  isManagerAssigned?: boolean;
  change: (skillId: number, changes: Partial<SkillRecord>) => void;
  reload: () => unknown;
  /** Called when an evaluation or adaptive assessment is over. */
  onCompleted: (skillId: number, status: number | undefined) => unknown;
}

/** Renders skills as cards that can be opened, pinned and assessed. */
export function useSkillCards(options: SkillCardsOptions) {
  const { navigation, horizontal, isShowEnrolledSkill, isManagerAssigned } = options;
  const { cardProps, boxes } = useSkillAssessments(options);
  const pinning = useRef(new Set<number>()).current;
  // The dashboard stays mounted below the whole list and shows some of the same skills.
  useAppEvent('mySkill:changed', options.change);

  const pin = async (skillId: number, isPinned: boolean) => {
    if (pinning.has(skillId)) return;
    pinning.add(skillId);
    try {
      await noticeIfSlow(setSkillPinning(skillId, isPinned));
      AppEvents.fire('mySkill:changed', skillId, { isSkillPinned: !isPinned });
    } catch {
      showSkillFailure();
    } finally {
      pinning.delete(skillId);
    }
  };

  const drawCard = (skill: SkillRecord) => {
    const { skillId, competencyLevel, progress } = skill;
    return (
      <MySkillRowItem
        key={skillId}
        rowData={skill}
        horizontal={horizontal}
        isShowEnrolledSkill={isShowEnrolledSkill}
        isManagerAssigned={isManagerAssigned}
        setSkillPinning={pin}
        onPress={() =>
          navigateToScreen(navigation, RouteNames.MY_SKILLS_DETAIL_VIEW, {
            skillId: skillId ?? 0,
            competencyLevel,
            progress,
          })
        }
        {...cardProps}
      />
    );
  };
  return { drawCard, boxes };
}
