import { use, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { DropdownBox } from './DropdownBox';
import { type CoachedSkill, PerformanceCoachingContext, skillNameOf } from './PerformanceCoachingContext';
import { PerformanceCoachingSkillRowItem } from './PerformanceCoachingSkillRowItem';
import { SkillDropDownModal } from './SkillDropDownModal';

interface RatedSkillsViewProps {
  selectedSkills: CoachedSkill[];
  /** Skills that are ticked on the other tab, and can't be ticked here. */
  otherClassificationSkills: CoachedSkill[];
  onSelectSkill: (skill: CoachedSkill) => void;
}

/** The reportee's skills to tick, and a field to add others. */
export function RatedSkillsView(props: RatedSkillsViewProps) {
  const { selectedSkills, otherClassificationSkills, onSelectSkill } = props;
  const { skills, allSkills, allSkillsState, onAddSkillToRate } = use(PerformanceCoachingContext);
  const [chosen, setChosen] = useState<CoachedSkill | null>(null);
  const list = useRef<ModalBoxHandle>(null);
  const known = new Set(skills.map(({ skillId }) => skillId));
  const { buzz, coach, common } = CurrentLanguage.Language;
  const addAnother = fillTerms(coach.addAnotherSkill);
  return (
    <View style={styles.list}>
      {skills.length === 0 ? (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.skillEmptyVIEW}
          width={25}
          height={25}
          text={fillTerms(coach.skillsEmptyText)}
          textType={TextType.NORMAL}
          ctrStyle={styles.empty}
        />
      ) : (
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} accessibilityRole="header" style={styles.title}>
          {fillTerms(coach.rateTitle)}
        </AppText>
      )}
      {skills.map((skill) => (
        <PerformanceCoachingSkillRowItem
          key={skill.skillId}
          skill={skill}
          selectedSkills={selectedSkills}
          otherClassificationSkills={otherClassificationSkills}
          onSelectSkill={onSelectSkill}
        />
      ))}
      <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={[styles.title, styles.another]}>
        {addAnother}
      </AppText>
      <View style={styles.adding}>
        <DropdownBox
          text={chosen ? skillNameOf(chosen) : fillTerms(buzz.selectSkill)}
          label={addAnother}
          disabled={allSkillsState === LoadingState.FETCHED_BUT_EMPTY}
          onPress={() => list.current?.open()}
          style={styles.choice}
          testID="coaching-skill-choice"
        />
        <AppButton
          buttonNeutral
          title={common.add}
          disabled={!chosen}
          onPress={() => {
            if (chosen) onAddSkillToRate(chosen);
            setChosen(null);
          }}
          containerStyle={styles.add}
          testID="coaching-skill-add"
        />
      </View>
      <SkillDropDownModal
        forwardedRef={list}
        dropDownOptions={allSkills.filter(({ skillId }) => !known.has(skillId))}
        onSelect={(skill) => {
          setChosen(skill);
          list.current?.close();
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  list: { paddingHorizontal: 24 },
  empty: { flexGrow: 0, backgroundColor: Theme.WHITE },
  title: { marginBottom: 8, color: Theme.BLACK },
  another: { marginTop: 20 },
  adding: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  choice: { flex: 1 },
  add: { height: 36 },
});
