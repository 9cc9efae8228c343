import { type Ref, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms, isolated } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AssignmentAPIHelper, type RubricElement } from '../../../player/AssignmentAPIHelper';
import { AppText, TextType } from '../../../ui/AppText';
import { AppTextInput } from '../../../ui/AppTextInput';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';
import { FormScroll } from '../../../ui/FormScroll';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { useInsets } from '../../../ui/useInsets';
import { gradesOf, scoreOf } from './rubricScores';

interface GradingFormProps {
  elements: RubricElement[];
  onChange: (elements: RubricElement[]) => void;
  onCancel: () => void;
  onProceed: (elements: RubricElement[]) => void;
}

function Figure({ label, value }: { label: string; value: number }) {
  return (
    <View style={styles.column}>
      <AppText type={TextType.XSNORMAL} style={styles.label}>
        {label}
      </AppText>
      <AppText type={TextType.SEMIBOLD} style={styles.value}>
        {value}
      </AppText>
    </View>
  );
}

function GradingForm({ elements, onChange, onCancel, onProceed }: GradingFormProps) {
  const { activity, module, common } = CurrentLanguage.Language;
  const texts = activity.assignment;
  const change = (changed: RubricElement, text: string) => {
    const score = scoreOf(text, changed.targetScore);
    if (score === undefined) return;
    onChange(elements.map((one) => (one.rubricId === changed.rubricId ? { ...one, score } : one)));
  };
  return (
    <FormScroll contentContainerStyle={styles.form}>
      {elements.map((element, index) => (
        <View key={element.rubricId} style={styles.element}>
          <AppText type={TextType.NORMAL} style={styles.value}>
            {`${fillTerms(texts.rubricElement, { index: index + 1 })} `}
            <AppText type={TextType.BOLD}>{isolated(element.rubricDefinition)}</AppText>
          </AppText>
          <View style={styles.columns}>
            <Figure label={texts.targetScore} value={element.targetScore} />
            <Figure label={texts.weightage} value={element.weightage} />
            <View style={styles.column}>
              <AppText type={TextType.XSNORMAL} style={styles.label}>
                {texts.yourScore}
              </AppText>
              <AppTextInput
                value={String(element.score ?? '')}
                filter={(text) => String(scoreOf(text, element.targetScore) ?? element.score ?? '')}
                onChangeText={(text) => change(element, text)}
                placeholder={texts.score}
                placeholderTextColor={CurrentTheme.Theme.COOLGREYTHREE}
                keyboardType="numeric"
                autoCorrect={false}
                accessibilityLabel={`${texts.yourScore}: ${element.rubricDefinition}`}
                testID={`rubric-score-${index}`}
                style={styles.input}
              />
            </View>
          </View>
        </View>
      ))}
      <View style={boxButtonRow}>
        <BoxButton look="outlined" title={module.cancelText} onPress={onCancel} />
        <BoxButton
          title={common.proceedText}
          onPress={() => onProceed(gradesOf(elements))}
          testID="rubric-proceed"
        />
      </View>
    </FormScroll>
  );
}

interface GradeByRubricsProps {
  gradeModalRef: Ref<ModalBoxHandle>;
  close: () => void;
  questionId?: number | string;
  /** Changes when the web app asks for another answer: scores typed before are dropped then. */
  request: number;
  /** Grades from the web app, which win over those of the server. */
  currentRubricsGrade?: RubricElement[];
  onSaveGrading: (message: {
    type: 'update_rubrics_grade';
    message: { rubricsGrade: RubricElement[] };
  }) => void;
}

/** The sheet on which an evaluator grades an answer, criterion by criterion. */
export function GradeByRubrics(props: GradeByRubricsProps) {
  const { gradeModalRef, close, questionId, request, currentRubricsGrade = [], onSaveGrading } = props;
  const isHanded = currentRubricsGrade.length > 0;
  const { height } = useWindowDimensions();
  const { top } = useInsets();
  // The box drops its content when it closes, so typed scores are kept here.
  const [typed, setTyped] = useState<{ request: number; elements: RubricElement[] }>();
  const asked = useLoad({
    key: ['rubrics', questionId, request],
    load: () => AssignmentAPIHelper.getAssignmentQuestionRubrics(Number(questionId)),
    isEnabled: Boolean(questionId) && !isHanded,
  });
  const { activity, common } = CurrentLanguage.Language;
  const renderForm = (elements: RubricElement[]) => (
    <GradingForm
      elements={typed?.request === request ? typed.elements : elements}
      onChange={(changed) => setTyped({ request, elements: changed })}
      onCancel={close}
      onProceed={(rubricsGrade) => onSaveGrading({ type: 'update_rubrics_grade', message: { rubricsGrade } })}
    />
  );
  return (
    <AppModalBox
      ref={gradeModalRef}
      position="bottom"
      entry="bottom"
      swipeToClose={false}
      backdropPressToClose
      backButtonClose
      style={[styles.sheet, { height, paddingTop: top }]}
    >
      <View style={styles.page}>
        <View style={styles.header}>
          <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
            {activity.assignment.gradeByRubrics}
          </AppText>
          <Touchable accessibilityLabel={common.closeText} onPress={close} style={styles.close}>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.cancelSVG}
              size={16}
              tintColor={CurrentTheme.Theme.TEXTCOLOR}
            />
          </Touchable>
        </View>
        {isHanded ? (
          renderForm(currentRubricsGrade)
        ) : (
          <DataFetchAndDisplayPattern
            {...asked}
            refresh={undefined}
            showData={() => renderForm(asked.data!)}
          />
        )}
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { width: '100%', maxWidth: 640, borderTopStartRadius: 0, borderTopEndRadius: 0 },
  page: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 16,
    borderBottomWidth: 1,
    borderColor: Theme.SILVER,
  },
  title: { flex: 1, color: Theme.TEXTCOLOR },
  close: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  form: { gap: 16, padding: 16 },
  element: { gap: 12, padding: 14, borderWidth: 1, borderRadius: 10, borderColor: Theme.SILVER },
  columns: { flexDirection: 'row', gap: 12 },
  column: { flex: 1, gap: 6 },
  label: { color: Theme.TEXTCOLORTWO },
  value: { color: Theme.TEXTCOLOR },
  input: {
    minWidth: 0,
    minHeight: 40,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.GREY13,
    color: Theme.TEXTCOLOR,
  },
});
