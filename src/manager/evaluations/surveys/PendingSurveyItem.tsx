import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms, isolated } from '../../../core/languages/fillTerms';
import { readNumber, readNumeric, readText } from '../../../core/lib/readValues';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { dateText } from '../../../models/dateText';
import { EvaluationType } from '../../../models/evaluationKinds';
import { AppText, TextType } from '../../../ui/AppText';
import { LazySVGView } from '../../../ui/pictures/LazySVGView';
import { Touchable } from '../../../ui/Touchable';
import { linesFor } from '../../../ui/textScale';

export interface PendingSurvey {
  evaluationId: number;
  evaluationRunId: number;
  evaluationName: string;
  evaluationCategory: number;
  /** One of `EvaluationType`. */
  evaluationType: number;
  evaluationEndDate?: string | null;
  isMandatory?: boolean;
  evaluationStatus?: number;
  /** 1 or more: under way. */
  completedStatus?: number;
}

const LONG_NAME = 90;
/** A word that needs more room in the tag, such as the French "indépendante". */
const LONG_WORD = /\S{12}/;

const isUnderWay = ({ evaluationStatus, completedStatus }: PendingSurvey) =>
  readNumeric(evaluationStatus) === 0 && readNumber(completedStatus, 0) >= 1;

function KindTag({ evaluationType }: PendingSurvey) {
  const { MODULE_SURVEY_COLOR, STANDALONE_SURVEY_COLOR } = CurrentTheme.Theme;
  const isModuleSurvey = evaluationType === EvaluationType.MODULE_FEEDBACK;
  const { moduleSurveyTag, standaloneSurveyTag } = CurrentLanguage.Language.peopleEvaluation;
  const kind = isModuleSurvey ? moduleSurveyTag : standaloneSurveyTag;
  return (
    <View
      style={[
        styles.tag,
        LONG_WORD.test(kind) && styles.wideTag,
        { backgroundColor: isModuleSurvey ? MODULE_SURVEY_COLOR : STANDALONE_SURVEY_COLOR },
      ]}
    >
      <AppText type={TextType.XSBOLD} numberOfLines={2} style={styles.tagText}>
        {kind}
      </AppText>
    </View>
  );
}

interface PendingSurveyItemProps {
  survey: PendingSurvey;
  /** True in the pop-up on the home screen, which shows full names and the kind of survey. */
  isFromModal: boolean;
  onPress: () => void;
}

export function PendingSurveyItem({ survey, isFromModal, onPress }: PendingSurveyItemProps) {
  const { evaluationEndDate, isMandatory } = survey;
  const evaluationName = readText(survey.evaluationName);
  const { peopleEvaluation } = CurrentLanguage.Language;
  const isCut = !isFromModal && evaluationName.length > LONG_NAME;
  const name = isCut
    ? AppHelper.truncateStringFromMiddle(evaluationName, evaluationName.length)
    : evaluationName;
  const due = fillTerms(peopleEvaluation.dueWithDate, {
    dueDate: dateText(evaluationEndDate, "Do MMM'YY", '-'),
  });
  const action = isUnderWay(survey) ? peopleEvaluation.resume : peopleEvaluation.takeNow;
  return (
    <Touchable
      noFeedback
      // Screen readers get the full name, even if the text is cut.
      accessibilityLabel={[evaluationName, due, action].join(', ')}
      onPress={onPress}
      testID={`survey-${survey.evaluationId}`}
      style={[styles.row, !isFromModal && styles.listRow]}
    >
      <View style={styles.stripe} />
      <LazySVGView
        source={SvgAssets.surveyStatus}
        width={24}
        height={24}
        fill={CurrentTheme.Theme.GREY13}
        containerStyle={styles.icon}
      />
      <View style={styles.content}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={isFromModal ? 10 : 2} style={styles.name}>
          {isolated(name)}
          {isMandatory && <AppText style={styles.star}>*</AppText>}
        </AppText>
        <View style={styles.foot}>
          <AppText type={TextType.XSNORMAL} numberOfLines={linesFor(1)} style={styles.due}>
            {due}
          </AppText>
          {isFromModal && <KindTag {...survey} />}
          <AppText type={TextType.SSEMIBOLD} style={styles.action}>
            {action}
          </AppText>
        </View>
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginVertical: 5,
    marginHorizontal: 12,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.SILVER,
    backgroundColor: Theme.WHITE,
  },
  listRow: { minHeight: 95 },
  stripe: { alignSelf: 'stretch', width: 4, backgroundColor: Theme.PRIMARYCOLOR },
  icon: { marginHorizontal: 12 },
  content: {
    flex: 1,
    alignSelf: 'stretch',
    justifyContent: 'space-between',
    gap: 8,
    padding: 12,
    paddingStart: 0,
  },
  name: { color: Theme.TEXTCOLORFIVE },
  star: { color: Theme.RED },
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  due: { flexGrow: 1, color: Theme.GREY14 },
  tag: { maxWidth: '33%', paddingHorizontal: 8, paddingVertical: 2, borderRadius: 10 },
  wideTag: { maxWidth: '40%' },
  tagText: { textAlign: 'center', color: Theme.WHITE },
  action: { color: Theme.PRIMARYCOLOR },
});
