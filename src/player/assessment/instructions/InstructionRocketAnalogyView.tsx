import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import type { AssessedSkill } from '../records';
import { RocketPreview } from '../rocket/RocketPreview';
import { ViewTypes } from '../state/assessmentState';

interface InstructionRocketAnalogyViewProps {
  skillData: AssessedSkill;
  setView: (view: ViewTypes) => void;
}

export const InstructionRocketAnalogyView = ({ skillData, setView }: InstructionRocketAnalogyViewProps) => (
  <View style={styles.screen}>
    <RocketPreview skillData={skillData} />
    <BottomBar isBare>
      <AppButton
        buttonNeutral
        textType={TextType.NORMAL}
        title={CurrentLanguage.Language.mySkills.adaptiveAssessment.ready}
        onPress={() => setView(ViewTypes.AssessmentView)}
        containerStyle={styles.button}
        testID="assessment-ready"
      />
    </BottomBar>
  </View>
);

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  button: { marginTop: 30, marginHorizontal: 16 },
});
