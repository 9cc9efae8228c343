import { fireRefreshEvents } from '../../core/events/refreshEvents';
import type { SkillRecord } from '../../models/Skill';
import { CardStrip } from '../../ui/cards/CardStrip';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { useSkillCards } from './useSkillCards';

interface SkillCardStripProps extends Pick<MySkillsListProps, 'navigation' | 'onRendered'> {
  skills: SkillRecord[];
  isManagerAssigned?: boolean;
  change: (skillId: number, changes: Partial<SkillRecord>) => void;
}

/** The strip's own skills reload on this, too, if they come from the server. */
const notifyRated = () => fireRefreshEvents('ratedSkills');

/** Skill cards in a row. */
export function SkillCardStrip(props: SkillCardStripProps) {
  const { skills, navigation, onRendered, isManagerAssigned, change } = props;
  const { drawCard, boxes } = useSkillCards({
    navigation,
    horizontal: true,
    isManagerAssigned,
    change,
    reload: notifyRated,
    onCompleted: notifyRated,
  });
  return (
    <>
      <CardStrip cards={skills.map(drawCard)} contentStyle={widgetStripStyle} onRendered={onRendered} />
      {boxes}
    </>
  );
}
