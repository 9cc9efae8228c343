import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { getProficiencyLevel } from '../../../models/getProficiencyLevel';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { AppImage } from '../../../ui/pictures/AppImage';
import { LazySVGView } from '../../../ui/pictures/LazySVGView';
import { Touchable } from '../../../ui/Touchable';
import { useAnnouncement } from '../../../ui/useAnnouncement';
import { useInsets } from '../../../ui/useInsets';
import { AssessmentFailure } from '../AssessmentFailure';
import { AssessmentSpinner } from '../AssessmentSpinner';
import type { AssessedSkill } from '../records';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { useResults } from './useResults';

interface ResultViewProps {
  navigateToMySkillDetail: (skill: AssessedSkill, onBack: () => void) => void;
}

/** The level that the learner holds now. */
export function ResultView({ navigateToMySkillDetail }: ResultViewProps) {
  const { leave } = useAssessmentStore();
  const { skillData, proficiencyScaleLevels, proficiency, targetLevel, ...load } = useResults();
  const { top, bottom } = useInsets();
  const minHeight = useWindowDimensions().height * 0.85;
  const { common, mySkills } = CurrentLanguage.Language;
  const { proficiencyLevelSummary, levelOn } = mySkills.adaptiveAssessment;
  const scale = proficiencyScaleLevels?.length ? proficiencyScaleLevels : null;
  const level = proficiency === null ? '' : (getProficiencyLevel(proficiency, scale) ?? '');
  const isThere = !load.isLoading && !load.hasFailed;
  useAnnouncement(isThere ? `${mySkills.assessmentCompletedCTA} ${level}` : '');
  if (load.isLoading) return <AssessmentSpinner />;
  if (load.hasFailed) return <AssessmentFailure retry={load.retry} />;

  return (
    <View style={[styles.screen, { paddingBottom: bottom + 16 }]}>
      <ScrollView contentContainerStyle={styles.scroller}>
        <View style={[styles.panel, { minHeight, paddingTop: top + 20 }]}>
          <LazySVGView source={SvgAssets.adaptiveAssessmentCompletion} width={258} height={240} />
          <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
            {`✅ ${mySkills.assessmentCompletedCTA}`}
          </AppText>
          {proficiency !== null && (
            <>
              <AppText type={TextType.NORMAL} style={styles.text}>
                {fillTerms(proficiencyLevelSummary, { skillName: skillData.skillName ?? '' })}
              </AppText>
              <View style={styles.band}>
                <AppText type={TextType.SEMIBOLD} style={styles.title} testID="assessment-level">
                  {`🎓 ${level}`}
                </AppText>
                {targetLevel !== null && (
                  <AppText type={TextType.SNORMAL} style={styles.text}>
                    {fillTerms(levelOn, { currentLevel: proficiency, targetLevel })}
                  </AppText>
                )}
              </View>
            </>
          )}
        </View>
      </ScrollView>
      <Touchable
        onPress={leave}
        accessibilityLabel={common.closeText}
        style={[styles.close, { top: top + 10 }]}
        testID="assessment-close"
      >
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.cancelSVG} size={14} tintColor={Theme.BLACK} />
      </Touchable>
      <BottomBar isBare>
        <AppButton
          buttonNeutral
          textType={TextType.SEMIBOLD}
          title={mySkills.startLearning}
          onPress={() => navigateToMySkillDetail(skillData, leave)}
          containerStyle={styles.button}
          testID="assessment-learn"
        />
      </BottomBar>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  scroller: { flexGrow: 1 },
  panel: { alignItems: 'center', justifyContent: 'center', gap: 16, backgroundColor: '#E8E9F5' },
  title: { textAlign: 'center', color: Theme.COREGREY1 },
  text: { paddingHorizontal: 16, textAlign: 'center', color: '#4E5C77' },
  band: {
    alignSelf: 'stretch',
    gap: 4,
    paddingVertical: 16,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '#4285F6',
    backgroundColor: '#c7dbfe',
  },
  close: {
    position: 'absolute',
    end: 20,
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 21,
    borderColor: Theme.GREY19,
    backgroundColor: Theme.WHITE,
  },
  button: { marginTop: 16, marginHorizontal: 16 },
});
