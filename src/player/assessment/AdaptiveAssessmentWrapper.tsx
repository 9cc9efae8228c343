import { useCallback } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import type { ParamsOf } from '../../shell/routes';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { InstructionRocketAnalogyView } from './instructions/InstructionRocketAnalogyView';
import { InstructionView } from './instructions/InstructionView';
import { AssessmentView } from './question/AssessmentView';
import type { AssessedSkill } from './records';
import { ResultView } from './result/ResultView';
import { AdaptiveAssessmentProvider, useAdaptiveAssessment } from './state/AdaptiveAssessmentProvider';
import { ViewTypes } from './state/assessmentState';

const noSkill = {};
// Used after a reload of the page, which loses the functions in the route's parameters.
const cannotRecord = () => Promise.reject(new Error('Nobody records the outcome'));
const goBack = (_: AssessedSkill, onBack: () => void) => onBack();

function AdaptiveAssessmentView(props: Partial<ParamsOf<'ADAPTIVE_ASSESSMENT_VIEW'>>) {
  const {
    skillData = noSkill,
    completeSkillAssessment = cannotRecord,
    navigateToMySkillDetail = goBack,
  } = props;
  const { state, setView } = useAdaptiveAssessment(skillData);
  const views = {
    [ViewTypes.InstructionView]: () => <InstructionView skillData={skillData} setView={setView} />,
    [ViewTypes.InstructionRocketAnalogyView]: () => (
      <InstructionRocketAnalogyView skillData={skillData} setView={setView} />
    ),
    [ViewTypes.AssessmentView]: () => (
      <AssessmentView setView={setView} completeSkillAssessment={completeSkillAssessment} />
    ),
    [ViewTypes.ResultView]: () => <ResultView navigateToMySkillDetail={navigateToMySkillDetail} />,
  };
  return (
    <View style={styles.screen}>
      <StatusBarConfiguration barStyle={BarStyle.DARK} androidBgColor={Theme.BLACK} />
      {views[state.viewType]()}
    </View>
  );
}

/** Finds out a learner's level in one skill. */
export function AdaptiveAssessmentWrapper({ navigation, route }: ScreenProps<'ADAPTIVE_ASSESSMENT_VIEW'>) {
  // A late reply may call this after the assessment has closed; `closeOwnScreen` then closes nothing else.
  const leave = useCallback(() => closeOwnScreen(navigation), [navigation]);
  return (
    <AdaptiveAssessmentProvider leave={leave}>
      <AdaptiveAssessmentView {...route.params} />
    </AdaptiveAssessmentProvider>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({ screen: { flex: 1, backgroundColor: Theme.WHITE } });
