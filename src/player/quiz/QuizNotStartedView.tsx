import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { hasCamera } from '../../media/camera/hasCamera';
import { logFailure } from '../../models/logFailure';
import { AppButton } from '../../ui/AppButton';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppDropdownButton } from '../../ui/AppDropdownButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppView } from '../../ui/AppView';
import type { ContentLanguageOption } from '../../ui/dialogs/ActivityLanguageChangeModal';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { ScrollView } from '../../ui/lists/ScrollView';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { useInsets } from '../../ui/useInsets';
import { useIsMounted } from '../../ui/useIsMounted';
import type { QuizAttempt } from './QuizAttempt';
import { type QuizAddress, QuizParticipantApi } from './QuizParticipantApi';

interface QuizNotStartedViewProps {
  attempt: QuizAttempt;
  activityName: string;
  address: QuizAddress;
  languages: ContentLanguageOption[];
  selectedLanguageId: string;
  canShowTranslate: boolean;
  onChangeLanguage: (language: ContentLanguageOption) => void;
  /** Called once the attempt has started. `isNew` is false if another device had already started it. */
  onUpdateQuizParticipantStatus: (isNew: boolean) => void;
  onBack: () => void;
}

function timeText(minutes: number): string {
  const { artifact, module } = CurrentLanguage.Language;
  const { minText, minsText } = artifact;
  return minutes === -1 ? module.unlimitedText : `${minutes} ${minutes === 1 ? minText : minsText}`;
}

/** What there is to know before the quiz begins, one line each. */
function instructionsOf(attempt: QuizAttempt) {
  const { quizSettings, quizQuestionAnswers, multiSelectOptionEnabled, isProctored } = attempt;
  const { activity } = CurrentLanguage.Language;
  const { quizSVG, time2SVG } = ImageAssets;
  const count = quizSettings.getNumberOfQuestionsToLaunch(quizQuestionAnswers.length);
  const hasSeveralAnswers = ApplicationSettingsHelper.isMultiSelectQuizEnabled && multiSelectOptionEnabled;
  return [
    { icon: quizSVG, text: `${count} ${count === 1 ? activity.question : activity.question_n}` },
    { icon: time2SVG, text: timeText(quizSettings.getAllowedDuration()) },
    ...(hasSeveralAnswers ? [{ icon: quizSVG, text: activity.quiz.moreThanOneAnswerQuestion }] : []),
    ...(quizSettings.shouldRevealExplanationByQuestion
      ? [{ icon: quizSVG, text: activity.quiz.selfRevealing }]
      : []),
    ...(isProctored ? [{ icon: quizSVG, text: activity.quiz.proctoredPromptTitle }] : []),
  ];
}

/** The sheet from which a quiz is started. */
export function QuizNotStartedView(props: QuizNotStartedViewProps) {
  const { attempt, address, languages } = props;
  const [isStarting, setIsStarting] = useState(false);
  const isMounted = useIsMounted();
  const languageList = useRef<ModalBoxHandle>(null);
  const { top, bottom } = useInsets();
  const { activity, common } = CurrentLanguage.Language;
  const selected = languages.find(({ id }) => id === props.selectedLanguageId) ?? languages[0];

  const start = async () => {
    setIsStarting(true);
    try {
      // Check the camera before the start, because the quiz's time runs from then on.
      if (attempt.isProctored && !(await hasCamera())) {
        if (!isMounted.current) return;
        showAlert({ message: common.cameraMissing, buttons: [{ text: common.okayText }] });
        setIsStarting(false);
        return;
      }
      if (attempt.isProctored) QuizParticipantApi.deleteExistingProctoredDetails(address.quizId);
      const { countBefore } = attempt.quizResponseToSave;
      const isNew = await QuizParticipantApi.updateQuizParticipantStatus(address, countBefore);
      props.onUpdateQuizParticipantStatus(isNew);
    } catch (failure) {
      if (!isMounted.current) return;
      logFailure('Quiz start', failure);
      showFailureBriefly(common.alert.somethingWentWrong);
      setIsStarting(false);
    }
  };
  return (
    <ScrollView contentContainerStyle={[styles.screen, { paddingTop: top + 20, paddingBottom: bottom + 20 }]}>
      <AppView animate animation="fadeInUp" duration={250} style={styles.sheet}>
        <View style={styles.heading}>
          <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" headingLevel={1} style={styles.title}>
            {activity.quiz.instructions}
          </AppText>
          <AppImage
            fontIcon
            source={ImageAssets.cancelSVG}
            size={18}
            tintColor={CurrentTheme.Theme.TEXTCOLORFIVE}
            accessibilityLabel={common.closeText}
            onPress={props.onBack}
            touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
            testID="quiz-close"
          />
        </View>
        <AppText type={TextType.SNORMAL} style={styles.name}>
          {props.activityName}
        </AppText>
        {instructionsOf(attempt).map(({ icon, text }) => (
          <View key={text} style={styles.row}>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={icon}
              size={22}
              tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
            />
            <AppText numberOfLines={4} style={styles.rowText}>
              {text}
            </AppText>
          </View>
        ))}
        {props.canShowTranslate && (
          <View style={styles.row}>
            <AppSVG source={SvgAssets.translateView} width={22} height={22} />
            <AppText numberOfLines={4} style={styles.rowText}>
              {activity.quiz.chooseYourLanguage}
            </AppText>
            <AppDropdownButton
              text={selected.label}
              canUppercaseText={false}
              canRenderGradient={false}
              onPress={() => languageList.current?.open()}
              containerStyle={styles.language}
            />
            <AppDropdown
              modalRef={languageList}
              data={languages}
              displayValueKey="label"
              activeId={selected.id}
              onItemSelect={(language) => {
                languageList.current?.close();
                if (language.id !== selected.id) props.onChangeLanguage(language);
              }}
            />
          </View>
        )}
        <AppButton
          buttonNeutral
          title={activity.quiz.startNow}
          textType={TextType.SEMIBOLD}
          disabled={isStarting}
          showSpinner={isStarting}
          onPress={() => void start()}
          touchableStyle={styles.start}
          testID="quiz-start"
        />
      </AppView>
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', paddingHorizontal: 20 },
  sheet: {
    width: '100%',
    maxWidth: 480,
    gap: 18,
    padding: 24,
    borderRadius: 16,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 10,
    shadowOpacity: 1,
    elevation: 4,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, color: Theme.TEXTCOLOR },
  name: { marginTop: -14, color: Theme.TEXTCOLORTWO },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  rowText: { flex: 1, color: Theme.TEXTCOLOR },
  language: { width: 130 },
  start: { marginTop: 10 },
});
