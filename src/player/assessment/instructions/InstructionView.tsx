import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { pageButton } from '../../../ui/columns';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { SVGView } from '../../../ui/pictures/SVGView';
import { useInsets } from '../../../ui/useInsets';
import type { AssessedSkill } from '../records';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { ViewTypes } from '../state/assessmentState';
import { BackButton } from './BackButton';
import { HighlightRing } from './HighlightRing';
import { type Instruction, Instructions } from './instructionTable';
import { TopicsBox } from './TopicsBox';

const TURN = 1000;

const Rule = ({ item, isActive }: { item: Instruction; isActive: boolean }) => (
  <View style={styles.rule}>
    <View style={styles.icon}>
      <HighlightRing isActive={isActive} item={item} />
      <View style={[styles.disc, { backgroundColor: item.bgColor }]}>
        <SVGView source={item.icon} width={18} height={18} fill={item.iconColor} stroke={item.iconColor} />
      </View>
    </View>
    <View style={styles.texts}>
      <AppText type={TextType.SBOLD} style={styles.text}>
        {item.title}
      </AppText>
      <AppText type={TextType.SNORMAL} style={styles.text}>
        {item.description}
      </AppText>
    </View>
  </View>
);

/** The rules light up one after the other. */
function Rules() {
  const [active, setActive] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setActive((index) => (index + 1) % Instructions.length), TURN);
    return () => clearInterval(timer);
  }, []);
  return Instructions.map((item, index) => <Rule key={item.icon} item={item} isActive={index === active} />);
}

interface InstructionViewProps {
  skillData: AssessedSkill;
  setView: (view: ViewTypes) => void;
}

export function InstructionView({ skillData, setView }: InstructionViewProps) {
  const { leave } = useAssessmentStore();
  const { top, bottom } = useInsets();
  const { korvalSkillId, currentProficiencyLevel } = skillData;
  const skillName = skillData.skillName ?? '';
  const { mySkills, artifact } = CurrentLanguage.Language;
  const texts = mySkills.adaptiveAssessment;
  const title = Number(currentProficiencyLevel) > 0 ? texts.reAssessYourselfTitle : texts.assessYourselfTitle;
  return (
    <View style={[styles.screen, { paddingTop: top + 10, paddingBottom: bottom + 16 }]}>
      <View style={styles.header}>
        <BackButton onPress={leave} />
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} accessibilityRole="header" style={styles.title}>
          {fillTerms(title, { skillName })}
        </AppText>
      </View>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <View style={styles.duration}>
          <AppText type={TextType.SNORMAL} style={styles.quiet}>
            {texts.assessYourselfIn}
          </AppText>
          <View style={styles.pill}>
            <AppText type={TextType.SSEMIBOLD} style={styles.minutes}>
              {`⏱️ 15 ${artifact.minsText}`}
            </AppText>
          </View>
        </View>
        <View style={styles.line} />
        <Rules />
        {Boolean(korvalSkillId) && <TopicsBox korvalSkillId={korvalSkillId!} />}
      </ScrollView>
      <BottomBar isBare>
        <AppButton
          buttonNeutral
          textType={TextType.NORMAL}
          title={texts.letsBegin}
          onPress={() => setView(ViewTypes.InstructionRocketAnalogyView)}
          touchableStyle={pageButton}
          testID="assessment-begin"
        />
      </BottomBar>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 16, backgroundColor: Theme.WHITE },
  header: { flexDirection: 'row', alignItems: 'center' },
  // The margin at the end is as wide as the back button, so that the title is centred.
  title: { flex: 1, marginStart: 8, marginEnd: 50, textAlign: 'center', color: Theme.COREGREY1 },
  content: { gap: 16, paddingVertical: 16 },
  duration: { alignItems: 'center', gap: 8 },
  quiet: { color: '#4E5C77' },
  pill: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 15,
    borderColor: '#3AB876',
    backgroundColor: '#3AB8760D',
  },
  minutes: { color: '#3AB876' },
  line: { height: 1, backgroundColor: Theme.GREY19 },
  rule: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { zIndex: 0, width: 55, height: 55, alignItems: 'center', justifyContent: 'center' },
  disc: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  text: { color: Theme.COREGREY1 },
});
