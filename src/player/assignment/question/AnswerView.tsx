import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { AppTextInput } from '../../../ui/AppTextInput';
import { AppImage } from '../../../ui/pictures/AppImage';
import { pointsText } from '../../frame/points';
import { BlockText } from '../BlockText';
import { areAttachmentsAllowed } from '../isAnswered';
import { isUnsaved } from '../unsavedTexts';
import type { AssignmentWork } from '../useAssignment';
import { AnswerFiles, type AnswerFilesHandle } from './AnswerFiles';

interface AnswerViewProps {
  work: AssignmentWork;
  index: number;
  navigation: Navigation;
  onFocus: () => void;
  onBlur: () => void;
}

const Mandatory = () => (
  <AppText type={TextType.SEMIBOLD} style={styles.mandatory}>
    {CurrentLanguage.Language.common.mandatorySign}
  </AppText>
);

const Remark = ({ heading, text }: { heading: string; text: string }) => (
  <View style={styles.remark}>
    <AppText type={TextType.SEMIBOLD}>{heading}</AppText>
    <AppText style={styles.text}>{text}</AppText>
  </View>
);

/** A grade or comment without a full evaluation. */
function Remarks({ work, index }: Pick<AnswerViewProps, 'work' | 'index'>) {
  const { assignment, isNotSubmitted } = work;
  const question = assignment.assignmentQuestions[index];
  const { grade, comment } = question.gradeReceived ?? {};
  if (question.hasThisQuestionGradedByEvaluators()) return null;
  const { activity } = CurrentLanguage.Language;
  const hasGrade = grade !== undefined && grade !== null;
  return (
    <>
      {hasGrade && (!isNotSubmitted || assignment.isGradingAllowed()) && (
        <Remark heading={activity.grading} text={pointsText(grade)} />
      )}
      {Boolean(comment) && !isNotSubmitted && <Remark heading={activity.comments} text={comment!} />}
    </>
  );
}

function SaveButton({ work, index }: Pick<AnswerViewProps, 'work' | 'index'>) {
  const [isSaving, setIsSaving] = useState(false);
  const answer = work.answers[index];
  const hasText = answer.responseText.trim() !== '';
  const isSaved = hasText && !isUnsaved(answer);
  const isTextMandatory = !areAttachmentsAllowed(work);
  const { common } = CurrentLanguage.Language;
  const save = async () => {
    setIsSaving(true);
    await work.saveParticipantResponse();
    setIsSaving(false);
  };
  return (
    <AppButton
      buttonNeutral
      title={isSaved ? common.savedText : common.saveText}
      textType={TextType.SEMIBOLD}
      disabled={isSaving || (isTextMandatory && (!hasText || isSaved))}
      showSpinner={isSaving}
      spinnerColor={CurrentTheme.Theme.PRIMARYCOLOR}
      onPress={save}
      touchableStyle={styles.saveArea}
      containerStyle={styles.save}
      textStyle={isSaved ? styles.savedText : styles.saveText}
      testID="assignment-save"
    />
  );
}

/** The learner's answer: an input while the assignment is open, then a text. */
export function AnswerView({ work, index, navigation, onFocus, onBlur }: AnswerViewProps) {
  const { assignment, isNotSubmitted } = work;
  const { responseText, responseRawText } = work.answers[index];
  const files = useRef<AnswerFilesHandle>(null);
  const { activity, buzz } = CurrentLanguage.Language;
  const canAttach = areAttachmentsAllowed(work);
  return (
    <View style={styles.answer}>
      <View style={styles.heading}>
        <AppText type={TextType.SEMIBOLD}>{buzz.responseText}</AppText>
        {!canAttach && <Mandatory />}
        <View style={styles.space} />
        {isNotSubmitted && canAttach && (
          <>
            <AppImage
              fontIcon
              source={ImageAssets.attachmentSVG}
              size={20}
              tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
              accessibilityLabel={CurrentLanguage.Language.fileUpload.uploadText}
              onPress={() => files.current?.openPicker()}
              touchBounds={{ top: 10, bottom: 10, left: 15, right: 10 }}
              testID="assignment-attach"
            />
            {assignment.grades[index].isAttachmentMandatory && <Mandatory />}
          </>
        )}
      </View>
      {isNotSubmitted && (
        <AppTextInput
          multiline
          // The field is as high as its text. If it could scroll, iPhones would scroll it, and not the page.
          scrollEnabled={false}
          autoCorrect
          value={responseText}
          editable={!work.isHandingIn}
          onChangeText={(text) => work.changeText(index, text)}
          onFocus={onFocus}
          onBlur={onBlur}
          placeholder={activity.enterYourAnswer}
          placeholderTextColor={CurrentTheme.Theme.COOLGREYTHREE}
          accessibilityLabel={activity.enterYourAnswer}
          style={styles.input}
          testID="assignment-answer"
        />
      )}
      {!isNotSubmitted &&
        (responseRawText ? (
          <BlockText document={responseRawText} textStyle={styles.text} />
        ) : (
          <AppText style={styles.nothing}>{activity.assignment.assignmentInputNoResponsePlaceholder}</AppText>
        ))}
      <AnswerFiles ref={files} work={work} index={index} navigation={navigation} />
      <Remarks work={work} index={index} />
      {isNotSubmitted && <SaveButton work={work} index={index} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  answer: { gap: 12 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  space: { flex: 1 },
  mandatory: { color: Theme.ALERT },
  input: {
    minHeight: 140,
    padding: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER,
    color: Theme.TEXTCOLOR,
    textAlignVertical: 'top',
  },
  text: { color: Theme.TEXTCOLOR },
  nothing: { color: Theme.TEXTCOLORTWO },
  remark: { gap: 4 },
  saveArea: { alignSelf: 'flex-end' },
  save: {
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  saveText: { color: Theme.PRIMARYCOLOR },
  savedText: { color: Theme.TEXTCOLORTWO },
});
