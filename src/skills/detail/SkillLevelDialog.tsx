import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppRadioButtonGroup } from '../../ui/AppRadioButtonGroup';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { AppModalBox } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import type { ExplorableSkill } from '../ExplorableSkill';

interface SkillLevelDialogProps {
  isOpen: boolean;
  skills: ExplorableSkill[];
  onClose: () => void;
  onConfirm: () => void;
}

interface SkillLevelsProps extends Pick<SkillLevelDialogProps, 'skills'> {
  position: number;
  setPosition: (position: number) => void;
  close: () => void;
  onConfirm: () => void;
}

/** Asks the learner to confirm; the question names the chosen level if the skill has levels. */
function confirm(skill: ExplorableSkill, onConfirm: () => void) {
  const { common, explore } = CurrentLanguage.Language;
  const levels = skill.getCompetencyLevels() ?? [];
  const chosen = levels.find(({ level }) => level === skill.getCurrentCompetencyLevel());
  AppAlert.show({
    title: common.proceedText,
    message: chosen && fillTerms(explore.proceedProficiencyText, { levelName: chosen.levelName }),
    positiveText: common.noText,
    negativeText: common.yesText,
    onNegative: onConfirm,
  });
}

function SkillLevels({ skills, position, setPosition, close, onConfirm }: SkillLevelsProps) {
  const [, redraw] = useState(0);
  const { common, explore, quizRevamp } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const skill = skills[position];
  const levels = skill.getCompetencyLevels() ?? [];
  const turn = (step: number) => setPosition((position + step + skills.length) % skills.length);
  const arrow = (step: 1 | -1) =>
    skills.length > 1 && (
      <AppImage
        source={ImageAssets.rightArrowSVG}
        containerStyle={step === -1 && styles.turned}
        fontIcon
        directionSense
        size={24}
        tintColor={Theme.PRIMARYCOLOR}
        accessibilityLabel={step === 1 ? common.next : quizRevamp.prev}
        onPress={() => turn(step)}
        testID={step === 1 ? 'skill-level-next' : 'skill-level-previous'}
      />
    );
  return (
    <View style={styles.page}>
      <View style={styles.heading}>
        <AppText type={TextType.MBOLD} accessibilityRole="header" style={styles.title}>
          {explore.changeProficiencyText}
        </AppText>
        <AppImage source={ImageAssets.close} fontIcon size={20} onPress={close} testID="skill-level-close" />
      </View>
      <AppText type={TextType.SEMIBOLD} numberOfLines={2}>{`${position + 1}. ${skill.name}`}</AppText>
      <AppText type={TextType.SNORMAL} style={styles.hint}>
        {fillTerms(explore.selectProficiencyText)}
      </AppText>
      <ScrollView style={styles.levels}>
        <AppRadioButtonGroup
          radioButtonsData={levels.map(({ level, levelName }) => ({
            level,
            label: levelName,
            isSelected: level === skill.getCurrentCompetencyLevel(),
          }))}
          onChange={(choices) => {
            skill.setCompetencyLevel(choices.find(({ isSelected }) => isSelected)!.level);
            redraw((count) => count + 1);
          }}
          automationIdPrefix="skill-level"
          style={styles.level}
        />
      </ScrollView>
      <View style={styles.footer}>
        {arrow(-1)}
        <AppButton
          buttonNeutral
          title={common.proceedText}
          onPress={() => confirm(skill, onConfirm)}
          containerStyle={styles.proceed}
          testID="skill-level-proceed"
        />
        {arrow(1)}
      </View>
    </View>
  );
}

/** Asks for the learner's starting level in each of the chosen skills. */
export function SkillLevelDialog({ isOpen, skills, onClose, onConfirm }: SkillLevelDialogProps) {
  // Not within the box: its content is rebuilt after another screen has covered it.
  const [position, setPosition] = useState(0);
  return (
    <AppModalBox
      isOpen={isOpen}
      staysOverNextScreen
      position="center"
      swipeToClose={false}
      backdropPressToClose={false}
      backButtonClose
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={0.5}
      onClose={() => {
        setPosition(0);
        onClose();
      }}
      style={styles.box}
    >
      {skills.length > 0 && (
        <SkillLevels
          skills={skills}
          position={position}
          setPosition={setPosition}
          close={onClose}
          onConfirm={onConfirm}
        />
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '80%', maxWidth: 480, height: '60%', borderRadius: 10, backgroundColor: Theme.WHITE },
  page: { flex: 1, padding: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  title: { flex: 1, color: Theme.TEXTCOLOR },
  hint: { marginTop: 4, color: Theme.TEXTCOLORTWO },
  levels: { flex: 1, marginVertical: 12 },
  level: { minHeight: 40 },
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  proceed: { width: 165 },
  turned: { transform: [{ scaleX: -1 }] },
});
