import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { type Assignment, assignments, seedAnswers } from '../data/assignments.ts';
import { dayAt } from '../learning.ts';
import { answersToGrade, assignmentGraded } from '../noticeTexts.ts';
import { badRequest, type Call, notAllowed, notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { visit } from './activities.ts';
import { notify } from './notifications.ts';
import { removeUpload, uploadsFor } from './uploads.ts';

const PATH = '/main/api/assignment';
/** How far a learner has got with an assignment, as the app numbers it. */
const Status = { NOT_STARTED: 0, IN_PROGRESS: 1, SUBMITTED: 2, GRADED: 4 } as const;
/** How far managers have got with grading it, as the app numbers it. */
const Evaluation = { NOT_STARTED: 2, IN_PROGRESS: 4, COMPLETED: 6 } as const;

/** Type of the uploads that belong to an answer. */
const ANSWER = 4;

interface Work {
  learner: Account;
  assignment: Assignment;
  status: number;
  attempts: number;
  /** The learner's texts by question, in the format of the app's editor. */
  answers: Map<number, string>;
  scores: Map<number, number>;
  /** Graded before the server started, by two people with comments. Later, one person just gives points. */
  isGradedBefore?: boolean;
}

const textBlocks = (text: string) =>
  JSON.stringify({
    entityMap: {},
    blocks: [
      {
        key: 'a1',
        text,
        type: 'unstyled',
        depth: 0,
        inlineStyleRanges: [],
        entityRanges: [],
        data: {},
      },
    ],
  });

const works = seeded(() =>
  seedAnswers.map(({ learner, assignmentId, scores }): Work => {
    const assignment = assignments.find((one) => one.assignmentId === assignmentId)!;
    const given = scores.flatMap((score, index): [number, number][] =>
      score === null ? [] : [[assignment.questions[index].questionId, score]],
    );
    return {
      learner: findAccount(learner)!,
      assignment,
      status: given.length === scores.length ? Status.GRADED : Status.SUBMITTED,
      attempts: 1,
      answers: new Map(
        assignment.questions.map(({ questionId, answer }) => [questionId, textBlocks(answer)]),
      ),
      scores: new Map(given),
      isGradedBefore: given.length === scores.length,
    };
  }),
);

function workOf(learner: Account, assignment: Assignment): Work {
  const found = works.now.find((one) => one.learner === learner && one.assignment === assignment);
  if (found) return found;
  const work: Work = {
    learner,
    assignment,
    status: Status.NOT_STARTED,
    attempts: 0,
    answers: new Map(),
    scores: new Map(),
  };
  works.now.push(work);
  return work;
}

function findAssignment(assignmentId: unknown): Assignment {
  const found = assignments.find((one) => one.assignmentId === Number(assignmentId));
  if (!found) throw notFound('This assignment');
  return found;
}

const isJudged = ({ assignment, scores }: Work) => scores.size === assignment.questions.length;

/** Submitted work of the manager's people. */
const handedIn = (me: Account, assignment?: Assignment) =>
  works.now.filter(
    (one) =>
      one.learner.managerId === me.userId &&
      one.status >= Status.SUBMITTED &&
      (!assignment || one.assignment === assignment),
  );

const plainText = (answer = '') => {
  const { blocks = [] } = answer ? JSON.parse(answer) : {};
  return blocks.map(({ text }: { text: string }) => text).join('\n');
};

/** The answers that somebody has opened to grade: all of one learner, or everybody's to one question. */
export function openedAnswers(
  { assessmentId, userDetails, questionDetails }: Record<string, any>,
  me: Account,
) {
  const [learnerId, wanted] = [Number(userDetails?.userId), Number(questionDetails?.questionId)];
  return handedIn(me, findAssignment(assessmentId))
    .filter(({ learner }) => !learnerId || learner.userId === learnerId)
    .flatMap((work) =>
      work.assignment.questions
        .filter(({ questionId }) => !wanted || questionId === wanted)
        .map(({ questionId, text, maxPoint }) => ({
          key: `${work.learner.userId}/${questionId}`,
          work,
          questionId,
          learnerName: personOf(work).userName,
          question: text,
          answer: plainText(work.answers.get(questionId)),
          maxPoint,
          score: work.scores.get(questionId),
        })),
    );
}

/** `values` holds the points by learner and question. */
export function gradeAnswers(context: Record<string, any>, me: Account): void {
  const answers = openedAnswers(context, me);
  const pointsFor = (key: string) => Number(context.values?.[key] || Number.NaN);
  const wrong = answers.find(({ key, maxPoint }) => !(pointsFor(key) >= 0 && pointsFor(key) <= maxPoint));
  if (wrong) throw badRequest(`Give 0 to ${wrong.maxPoint} points.`);
  for (const { key, work, questionId } of answers) {
    work.scores.set(questionId, pointsFor(key));
    if (!isJudged(work) || work.status === Status.GRADED) continue;
    work.status = Status.GRADED;
    notify(work.learner, assignmentGraded(work.assignment));
  }
}

function pageOf<Row>({ query }: Call, rows: Row[], nameOf: (row: Row) => string) {
  const text = (query.get('searchText') ?? '').toLowerCase();
  const found = rows.filter((row) => nameOf(row).toLowerCase().includes(text));
  const offset = Number(query.get('offset'));
  return {
    rows: found.slice(offset, offset + Number(query.get('fetchCount') ?? 10)),
    totalCount: found.length,
  };
}

const personOf = ({ learner }: Work) => ({
  userId: learner.userId,
  userName: `${learner.firstName} ${learner.lastName}`,
  profilePic: userRecord(learner).userImage,
});

/** Answers graded before the server started were judged twice: by the manager and by a stricter trainer. */
function evaluationOf({ assignment, scores, learner, isGradedBefore }: Work, questionId: number) {
  const { rubrics, maxPoint } = assignment.questions.find((one) => one.questionId === questionId)!;
  const grade = scores.get(questionId)!;
  if (!isGradedBefore) return { grade, gradedByUserId: learner.managerId, averageGrade: grade };
  const judge = (gradedByUserId: number | null | undefined, points: number, comment: string) => ({
    grade: points,
    comment,
    gradedByUserId,
    usersRubricGrades: rubrics.map(([, targetScore], index) => ({
      rubricId: questionId * 10 + index + 1,
      score: Math.round((points / maxPoint) * targetScore),
    })),
  });
  const strict = Math.max(grade - 1, 0);
  return {
    ...judge(learner.managerId, grade, 'Well thought through.'),
    averageGrade: (grade + strict) / 2,
    additionalEvaluations: [
      judge(findAccount('sofia')?.userId, strict, 'Say why, too: the next crew reads it.'),
    ],
  };
}

function learnerRecord(work: Work) {
  const { assignment, status, answers, scores, learner } = work;
  return {
    assignmentId: assignment.assignmentId,
    assignmentStatus: status,
    remainingAttempts: 2,
    responseSettings: JSON.stringify({ allowAttachment: true, allowYoutube: false, allowWebcam: true }),
    assignmentMetaData: JSON.stringify({
      isPassNeeded: false,
      approxTimeToComplete: 20,
      passPercentage: 60,
      reattemptsAllowed: true,
    }),
    gradingSettings: JSON.stringify({
      allowGrading: true,
      maxPoints: assignment.questions.reduce((sum, { maxPoint }) => sum + maxPoint, 0),
      grades: assignment.questions.map(({ maxPoint }) => ({ maxPoint, isAttachmentMandatory: false })),
    }),
    assignmentAttachments: [],
    assignmentQuestions: assignment.questions.map(({ questionId, text }) => ({
      questionId,
      questionObject: textBlocks(text),
      questionAttachments: [],
      responseObject: answers.get(questionId) ?? '',
      responseAttachments: uploadsFor(learner, ANSWER, questionId),
      feedbackAttachments: [],
      gradeReceived: scores.has(questionId) ? JSON.stringify(evaluationOf(work, questionId)) : '',
    })),
  };
}

/** Learners hand in their answers, and their managers judge them. */
export const assignmentRoutes = [
  memberRoute('GET', `${PATH}/getStudentAssignment/:activityId/:isPreview/:userId`, ({ params }, me) => {
    if (Number(params.userId) !== me.userId) throw notAllowed();
    const found = assignments.find(({ activityId }) => activityId === Number(params.activityId));
    return found ? { ...learnerRecord(workOf(me, found)), ...visit(me, found.activityId) } : null;
  }),
  memberRoute('POST', `${PATH}/saveParticipantAssignmentResponse`, ({ body }, me) => {
    const work = workOf(me, findAssignment(body.assignmentId));
    const { assignmentStatus, assignmentQuestions } = body;
    if (assignmentStatus !== Status.IN_PROGRESS && assignmentStatus !== Status.SUBMITTED) {
      throw badRequest('Answers are saved or handed in.');
    }
    if (work.status >= Status.SUBMITTED) throw badRequest('This has been handed in already.');
    for (const { questionId, responseObject } of assignmentQuestions ?? []) {
      work.answers.set(questionId, responseObject);
    }
    work.status = assignmentStatus;
    const manager = me.managerId !== null && accountById(me.managerId);
    if (manager && assignmentStatus === Status.SUBMITTED) {
      notify(manager, answersToGrade(me, work.assignment.assignmentId));
    }
    return true;
  }),
  memberRoute('POST', `${PATH}/:assignmentId/reset`, ({ params }, me) => {
    const work = workOf(me, findAssignment(params.assignmentId));
    Object.assign(work, {
      status: Status.NOT_STARTED,
      attempts: work.attempts + 1,
      isGradedBefore: false,
    });
    work.answers.clear();
    work.scores.clear();
    return true;
  }),
  memberRoute('GET', `${PATH}/deleteFileAttachment/:attachmentId`, ({ params }, me) => {
    removeUpload(me, params.attachmentId);
    return true;
  }),

  memberRoute('GET', `${PATH}/feedbacks/pending/checkexistence`, (_, me) =>
    handedIn(me).some((work) => !isJudged(work)),
  ),
  memberRoute('GET', `${PATH}/getAssignmentFeedback`, (call, me) => {
    const isHistory = call.query.get('isHistoryData') === 'true';
    const listed = assignments.filter((one) => {
      const own = handedIn(me, one);
      return own.length > 0 && own.every(isJudged) === isHistory;
    });
    const { rows, totalCount } = pageOf(call, listed, ({ name }) => name);
    const records = rows.map((one) => {
      const own = handedIn(me, one);
      return {
        assessmentId: one.assignmentId,
        assessmentName: one.name,
        moduleName: one.moduleName,
        reporteesAttempted: own.length,
        reporteesEvaluated: own.filter(isJudged).length,
        ...(isHistory && { lastEvaluatedOn: dayAt(-2) }),
      };
    });
    return { [isHistory ? 'feedbackHistory' : 'assessmentFeedback']: records, totalCount };
  }),
  memberRoute('GET', `${PATH}/getDetailedFeedback`, (call, me) => {
    const assignment = findAssignment(call.query.get('assignmentId'));
    const own = handedIn(me, assignment);
    if (call.query.get('byUser') === 'true') {
      const { rows, totalCount } = pageOf(call, own, (work) => personOf(work).userName);
      const userEvaluations = rows.map((work) => ({
        ...personOf(work),
        completionStatus: isJudged(work)
          ? Evaluation.COMPLETED
          : work.scores.size > 0
            ? Evaluation.IN_PROGRESS
            : Evaluation.NOT_STARTED,
        enrolledOn: dayAt(-20),
        reattemptCount: work.attempts - 1,
      }));
      return { userEvaluations, totalCount };
    }
    const { rows, totalCount } = pageOf(call, assignment.questions, ({ text }) => text);
    const questionEvaluations = rows.map(({ questionId, text }) => ({
      questionId,
      questionName: text,
      learnerAttempted: own.length,
      reporteesEvaluated: own.filter(({ scores }) => scores.has(questionId)).length,
    }));
    return { questionEvaluations, totalCount };
  }),
  memberRoute('GET', `${PATH}/getScoreSheet`, (call, me) => {
    const assignment = findAssignment(call.query.get('assignmentId'));
    const own = handedIn(me, assignment);
    const { rows, totalCount } = pageOf(call, own, (work) => personOf(work).userName);
    const scoreSheets = rows.map((work) => ({
      ...personOf(work),
      questions: assignment.questions.map(({ questionId, text }) => ({
        questionId,
        questionName: text,
        score: work.scores.get(questionId) ?? 0,
      })),
    }));
    return { scoreSheets, totalCount };
  }),
  memberRoute('GET', `${PATH}/getAssignmentQuestionRubrics`, ({ query }) => {
    const questionId = Number(query.get('questionId'));
    const question = assignments
      .flatMap(({ questions }) => questions)
      .find((one) => one.questionId === questionId);
    if (!question) throw notFound('This question');
    return question.rubrics.map(([rubricDefinition, targetScore, weightage], index) => ({
      rubricId: questionId * 10 + index + 1,
      rubricDefinition,
      targetScore,
      weightage,
    }));
  }),
];
