import { useRef, useState } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../../core/languages/TerminologyHelper';
import { readRecord, readRecords } from '../../../core/lib/readValues';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { RubricElement } from '../../../player/AssignmentAPIHelper';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { WebAppHost, type WebAppHostHandle, type WebAppMessage } from '../../../webapps/WebAppHost';
import { encodedToken, webAppUser } from '../../../webapps/webAppContext';
import { AssessmentFeedbackHelper } from '../AssessmentFeedbackHelper';
import { GradeByRubrics } from './GradeByRubrics';

/** The answer that the web app wants to have graded. */
interface Grading {
  questionId?: number | string;
  rubricsGrade: RubricElement[];
  /** Goes up with each new answer, so that the sheet drops the scores typed before. */
  request: number;
}

const context = () => ({
  accessToken: encodedToken(),
  userLanguage: CurrentLanguage.languageKey,
  terminologyInfoString: TerminologyHelper.retrieveUserTerminologyInfoString(),
  vantemorAPIUrl: AppHelper.getServerUrl(),
  user: webAppUser(),
  themeColor: CurrentTheme.Theme.PRIMARYCOLOR,
});

/** The web app in which answers are graded. The sheet with the grading criteria opens over it. */
export function AssessmentFeedbackWebView({ navigation, route }: ScreenProps<'ASSESSMENT_FEEDBACK_WEBVIEW'>) {
  const { assessmentId, userDetails, questionDetails, allUsers } = route.params ?? {};
  const host = useRef<WebAppHostHandle>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const [grading, setGrading] = useState<Grading>({
    questionId: questionDetails?.questionId,
    rubricsGrade: [],
    request: 0,
  });

  const openSheet = ({ message }: WebAppMessage) => {
    const { questionId, userDetails: learner, rubricsGrade: given } = readRecord(message);
    const rubricsGrade = readRecords<RubricElement>(given);
    setGrading((held) => {
      const isNew = learner || questionId !== held.questionId;
      return {
        questionId,
        rubricsGrade: isNew || rubricsGrade.length > 0 ? rubricsGrade : held.rubricsGrade,
        request: isNew ? held.request + 1 : held.request,
      };
    });
    sheet.current?.open();
  };

  const sendGrades = ({ message }: WebAppMessage) => {
    const { questionId, ...otherDetails } = questionDetails ?? {};
    host.current?.post({
      type: 'update_rubrics_grade',
      message: { assessmentId, questionDetails: otherDetails, ...readRecord(message), ...context() },
    });
    sheet.current?.close();
  };

  return (
    <WebAppHost
      ref={host}
      service="ASSESSMENT_EVALUATION_WEB"
      hasCacheBuster
      hasHeader
      isScrollEnabled={false}
      replies={{
        assessment_web_loaded: () => ({
          type: 'assessment_evaluation',
          message: { userDetails, allUsers, questionDetails, assessmentId, ...context() },
        }),
      }}
      handlers={{
        open_rubrics_grading: openSheet,
        can_open_score_sheet: () =>
          navigateToScreen(navigation, RouteNames.ASSESSMENT_SCORESHEET, { assessmentId: assessmentId! }),
        update_rubrics_grade: sendGrades,
        reload_app: () => fireRefreshEvents('gradedAssessment'),
        'assessment-proof-download': ({ message }) =>
          AssessmentFeedbackHelper.downloadAttachment(readRecord(message).attachment),
      }}
      onClose={() => closeOwnScreen(navigation)}
      testID="assessment-feedback"
    >
      <GradeByRubrics
        gradeModalRef={sheet}
        close={() => sheet.current?.close()}
        questionId={grading.questionId}
        request={grading.request}
        currentRubricsGrade={grading.rubricsGrade}
        onSaveGrading={sendGrades}
      />
    </WebAppHost>
  );
}
