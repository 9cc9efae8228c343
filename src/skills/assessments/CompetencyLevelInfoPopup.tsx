import type { Ref } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { plainText } from '../../ui/html/plainText';
import type { CompetencyLevel } from '../skillRequests';
import { AssessmentSheet } from './AssessmentSheet';

interface CompetencyLevelInfoPopupProps {
  ref?: Ref<ModalBoxHandle>;
  competencyLevels?: readonly CompetencyLevel[];
  /** Also explains which marker is the manager's rating and which the reportee's. */
  isManagerAssessment?: boolean;
}

const Explanation = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.explanation}>
    <AppText type={TextType.SEMIBOLD} style={styles.title}>
      {title}
    </AppText>
    <AppText type={TextType.SNORMAL} style={styles.text}>
      {text}
    </AppText>
  </View>
);

/** Explains what each level means. */
export function CompetencyLevelInfoPopup(props: CompetencyLevelInfoPopupProps) {
  const { ref, competencyLevels = [], isManagerAssessment = false } = props;
  const { mySkills } = CurrentLanguage.Language;
  return (
    <AssessmentSheet ref={ref}>
      <ScrollView contentContainerStyle={styles.content}>
        <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {mySkills.knowTheLevel}
        </AppText>
        {competencyLevels.map(({ level, levelName, levelDescription }) => (
          <AppText key={level} type={TextType.SNORMAL} style={styles.text}>
            <AppText type={TextType.SSEMIBOLD} trimSpaces={false}>
              {levelName && `${levelName}: `}
            </AppText>
            {plainText(levelDescription)}
          </AppText>
        ))}
        {isManagerAssessment && (
          <>
            <Explanation title={mySkills.reporteeRating} text={mySkills.ratingsGivenByReportee} />
            <Explanation title={mySkills.yourRating} text={mySkills.ratingsGivenByYou} />
          </>
        )}
      </ScrollView>
    </AssessmentSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  content: { gap: 10 },
  title: { color: Theme.TEXTCOLOR },
  text: { color: Theme.TEXTCOLORTWO },
  explanation: { gap: 2, paddingTop: 10, borderTopWidth: 1, borderColor: Theme.BORDER2 },
});
