import { randomUUID } from 'node:crypto';
import type { Account } from '../data/accounts.ts';
import { adaptiveQuestions, adaptiveTopics } from '../data/adaptiveQuestions.ts';
import { findSkill } from '../learning.ts';
import { badRequest, notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { skillStateOf } from '../skillStates.ts';
import { MINUTE } from '../tokens.ts';

const ENGINE = '/svc/adaptive-assessment/v2/sessions';
const SKILLS = '/svc/lxp-skill/v1';
const HIGHEST = adaptiveQuestions.length;

interface Session {
  userId: number;
  skillId: number;
  endsAt: number;
  /** Level of the current question: one above the learner's. */
  level: number;
  /** Answers at the current level. */
  rightAnswers: number;
  wrongAnswers: number;
  askedCount: number;
  isOver: boolean;
}

const sessions = seeded(() => new Map<string, Session>());

function conceptOf({ level, askedCount }: Session) {
  const questions = adaptiveQuestions[level - 1];
  return questions[askedCount % questions.length];
}

function questionOf(session: Session) {
  const [text, options, right] = conceptOf(session);
  return {
    id: `question-${session.askedCount + 1}`,
    proficiency: session.level,
    questionText: { text },
    answerTexts: options.map((option, index) => ({ text: option, isCorrect: right.includes(index + 1) })),
  };
}

function sessionOf(id: string, { userId }: Account): Session {
  const session = sessions.now.get(id);
  if (session?.userId !== userId) throw notFound('This assessment');
  if (session.isOver) throw badRequest('This assessment is over.');
  return session;
}

/** Three right answers raise the level; three wrong ones, the last level or the time end an assessment. */
export const adaptiveAssessmentRoutes = [
  memberRoute('POST', ENGINE, ({ body }, me) => {
    // The skill comes as "14", "14_SCALE" or "organisation_14".
    const named = String(body.skills?.[0] ?? '').split('_');
    const { skillId } = findSkill(named.find(Number) ?? '', me);
    if (body.assesseeId !== `${me.dbPointer}_${me.userId}`) throw badRequest('This is somebody else.');
    const session: Session = {
      userId: me.userId,
      skillId,
      endsAt: Date.now() + Number(body.durationMinutes) * MINUTE,
      level: Math.min((skillStateOf(me, skillId).level ?? 0) + 1, HIGHEST),
      rightAnswers: 0,
      wrongAnswers: 0,
      askedCount: 0,
      isOver: false,
    };
    const id = randomUUID();
    sessions.now.set(id, session);
    return { id, firstQuestion: questionOf(session) };
  }),

  memberRoute('POST', `${ENGINE}/:id/submit-answer`, ({ params, body }, me) => {
    const session = sessionOf(params.id, me);
    const { chosenAnswerNumbers: chosen } = body;
    if (!Array.isArray(chosen) || chosen.length === 0) throw badRequest('There is no answer.');
    const [, , right] = conceptOf(session);
    const isRight = chosen.length === right.length && right.every((number) => chosen.includes(number));
    session.askedCount++;
    if (isRight) session.rightAnswers++;
    else session.wrongAnswers++;
    if (session.rightAnswers === 3) {
      session.level++;
      session.rightAnswers = 0;
    }
    const isDone = session.wrongAnswers === 3 || session.level > HIGHEST || Date.now() > session.endsAt;
    return { wasPreviousAnswerCorrect: isRight, ...(!isDone && { nextQuestion: questionOf(session) }) };
  }),

  memberRoute('POST', `${ENGINE}/:id/end-session`, ({ params, body }, me) => {
    const session = sessionOf(params.id, me);
    session.isOver = true;
    if (body.reason === 'ENDED_BY_ENGINE') skillStateOf(me, session.skillId).level = session.level - 1;
    return { isErrorOccurred: false };
  }),

  memberRoute('GET', `${SKILLS}/skills/:skillId/levels/topics`, ({ params }, me) => {
    findSkill(params.skillId, me);
    return adaptiveTopics;
  }),

  memberRoute('GET', `${SKILLS}/skill-assessments/skills/:skillId/completion-metrics`, ({ params }, me) => {
    const { skillId } = findSkill(params.skillId, me);
    return {
      proficiencyLevel: skillStateOf(me, skillId).level ?? 0,
      levelData: Array.from({ length: HIGHEST + 1 }, (_, levelId) => ({ levelId })),
    };
  }),
];
