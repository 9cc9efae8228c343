import type { SkillRecord } from '../../models/Skill';
import { ModuleCardStrip } from '../../modules/cards/ModuleCardStrip';
import { widgetStripStyle } from '../../modules/cards/widgetStripStyle';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { useSkillCards } from './useSkillCards';

interface SkillCardStripProps extends Pick<MySkillsListProps, 'navigation' | 'onRendered'> {
  skills: SkillRecord[];
  isManagerAssigned?: boolean;
  change: (skillId: number, changes: Partial<SkillRecord>) => void;
  reload?: () => unknown;
}

/** Skill cards in a row. */
export function SkillCardStrip(props: SkillCardStripProps) {
  const { skills, navigation, onRendered, isManagerAssigned, change, reload = () => undefined } = props;
  const { drawCard, boxes } = useSkillCards({
    navigation,
    horizontal: true,
    isManagerAssigned,
    change,
    reload,
    onCompleted: reload,
  });
  return (
    <>
      <ModuleCardStrip cards={skills.map(drawCard)} contentStyle={widgetStripStyle} onRendered={onRendered} />
      {boxes}
    </>
  );
}
