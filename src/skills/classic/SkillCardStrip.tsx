import { fireRefreshEvents } from '../../core/events/refreshEvents';
import type { SkillRecord } from '../../models/Skill';
import { CardStrip } from '../../ui/cards/CardStrip';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import { DoubleTapShield } from '../../ui/dialogs/DoubleTapShield';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { useSkillCards } from './useSkillCards';

interface SkillCardStripProps extends Pick<MySkillsListProps, 'navigation' | 'onRendered'> {
  skills: SkillRecord[];
  isManagerAssigned?: boolean;
  /** Something that came late has just moved the cards. */
  isPushed?: boolean;
  change: (skillId: number, changes: Partial<SkillRecord>) => void;
}

/** The strip's own skills reload on this, too, if they come from the server. */
const notifyRated = () => fireRefreshEvents('ratedSkills');

/** Skill cards in a row. */
export function SkillCardStrip(props: SkillCardStripProps) {
  const { skills, navigation, onRendered, isManagerAssigned, isPushed, change } = props;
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
      <CardStrip
        cards={[...skills.map(drawCard), ...(isPushed ? [<DoubleTapShield key="shield" />] : [])]}
        contentStyle={widgetStripStyle}
        onRendered={onRendered}
      />
      {boxes}
    </>
  );
}
