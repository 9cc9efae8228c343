import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { textTypeStyle } from '../../ui/textStyles';
import { AddSkillConfirmationModal } from './AddSkillConfirmationModal';
import { AssociatedSkillsModal } from './AssociatedSkillsModal';
import { SkillTag } from './SkillTag';
import { type SkillEntry, skillsOfModule, useSkillMapping } from './useSkillMapping';

const SKILLS_WITHOUT_LIST = 2;
const GAP = 6;
const LINE = Math.ceil(textTypeStyle(TextType.XSMEDIUM).fontSize * 1.4);

function SkillsTitle() {
  const [canShowTooltip, setCanShowTooltip] = useState(false);
  const { terms, module, common } = CurrentLanguage.Language;
  return (
    <View style={styles.heading}>
      <AppText type={TextType.SSEMIBOLD} accessibilityRole="header" style={styles.title}>
        {fillTerms(terms.skillsFull)}
      </AppText>
      <Tooltip
        isAbove
        isVisible={canShowTooltip}
        text={module.associatedSkillsInfo}
        textType={TextType.SNORMAL}
        onClose={() => setCanShowTooltip(false)}
      >
        <AppImage
          fontIcon
          source={ImageAssets.information}
          size={15}
          tintColor="#7D7D7D"
          accessibilityLabel={common.infoText}
          touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
          onPress={() => setCanShowTooltip(true)}
        />
      </Tooltip>
    </View>
  );
}

interface ModuleSkillsProps {
  module: LearnerModule;
  reload: () => Promise<unknown>;
}

/** The skills that a module teaches, as tags. A press on a tag adds the skill to the learner's own. */
export function ModuleSkills({ module, reload }: ModuleSkillsProps) {
  const { selectedSkill, setSelectedSkill, skillLoading, addSkill } = useSkillMapping(reload);
  const confirmation = useRef<ModalBoxHandle>(null);
  const allSkills = useRef<ModalBoxHandle>(null);
  const skills = skillsOfModule(module);
  if (module.programType === 1) return <SkillTag skill={{ skillName: module.skillName }} />;
  if (skills.length === 0) return null;
  const hasList = skills.length > SKILLS_WITHOUT_LIST;

  const renderSkillTag = (skill: SkillEntry, fromModal = false) => (
    <SkillTag
      key={skill.skillId ?? skill.skillName}
      skill={skill}
      isLoading={Boolean(skill.skillId && skillLoading[skill.skillId])}
      onPress={() => {
        if (fromModal) {
          void addSkill(skill);
          return;
        }
        setSelectedSkill(skill);
        confirmation.current?.open();
      }}
    />
  );

  return (
    <View style={styles.skills}>
      <SkillsTitle />
      <View style={[styles.tags, hasList && styles.threeLines]}>
        {skills.map((skill) => renderSkillTag(skill))}
      </View>
      {hasList && (
        <Touchable
          onPress={() => allSkills.current?.open()}
          hitSlop={{ top: 10, bottom: 10, left: 10, right: 10 }}
          style={styles.showAll}
        >
          <AppText type={TextType.XSSEMIBOLD} style={styles.showAllText}>
            {`${CurrentLanguage.Language.fileUpload.showAll}...`}
          </AppText>
        </Touchable>
      )}
      <AddSkillConfirmationModal
        forwardedRef={confirmation}
        skillData={selectedSkill}
        onClose={() => confirmation.current?.close()}
        onAddSkill={() => {
          confirmation.current?.close();
          void addSkill();
        }}
      />
      <AssociatedSkillsModal
        forwardedRef={allSkills}
        moduleData={{ skillUserDetails: skills }}
        renderSkillTag={(skill) => renderSkillTag(skill, true)}
        onClose={() => allSkills.current?.close()}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  skills: { gap: 6 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { color: Theme.TEXTCOLORTWO },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  // Room for the first three, however long their names. Further skills are cut off here; `AssociatedSkillsModal`
  // lists them all.
  threeLines: { maxHeight: 3 * (12 + LINE * textScale()) + 2 * GAP, overflow: 'hidden' },
  showAll: { alignSelf: 'flex-start' },
  showAllText: { color: Theme.PRIMARYCOLOR },
});
