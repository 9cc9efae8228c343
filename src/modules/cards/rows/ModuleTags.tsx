import { View } from 'react-native';
import { readRecords } from '../../../core/lib/readValues';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { AppTag } from '../../../ui/AppTag';
import { TextType } from '../../../ui/AppText';

interface ModuleTagsProps {
  module: LearnerModule;
  /** The text of the tag for compulsory modules; without it, they get none. */
  compulsoryText?: string;
  /** Adds the number of further skills, "+2". */
  areSkillsCounted?: boolean;
  textType?: TextType;
}

/** The first skill that a module counts for, and how many there are besides. */
function skillOf({ moduleData, skillName }: LearnerModule) {
  const skills = readRecords<{ skillName?: string }>(moduleData?.allSkills);
  return { name: skills[0]?.skillName || skillName, others: Math.max(skills.length - 1, 0) };
}

export function ModuleTags({
  module,
  compulsoryText,
  areSkillsCounted = true,
  textType = TextType.XSMEDIUM,
}: ModuleTagsProps) {
  const { name, others } = areSkillsCounted ? skillOf(module) : { name: module.skillName, others: 0 };
  const isMandatory = Boolean(compulsoryText) && module.isMandatory;
  if (!name && !isMandatory) return null;
  return (
    <View style={styles.tags}>
      {name ? (
        <AppTag
          text={name}
          tailContent={others > 0 ? `+${others}` : ''}
          textType={textType}
          textStyle={styles.skillText}
          ctrStyle={[styles.tag, styles.skill, { maxWidth: isMandatory ? '50%' : '80%' }]}
        />
      ) : null}
      {compulsoryText && isMandatory && (
        <AppTag
          text={compulsoryText}
          textType={textType}
          textStyle={styles.mandatoryText}
          ctrStyle={[styles.tag, styles.mandatory]}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 6, rowGap: 4 },
  tag: { height: 20, paddingVertical: 0, paddingHorizontal: 8 },
  skill: { borderWidth: 1, borderColor: Theme.BORDER5, backgroundColor: Theme.WHITE },
  skillText: { color: Theme.TEXTCOLORTHREE },
  mandatory: { maxWidth: '100%', backgroundColor: Theme.IN_PROGRESS_TAG },
  mandatoryText: { color: Theme.IN_PROGRESS_TEXT },
});
