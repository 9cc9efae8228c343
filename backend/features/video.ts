import { encrypt } from '../cipher.ts';
import type { Account } from '../data/accounts.ts';
import { ActivityType, type Question } from '../data/activities.ts';
import { wordmark } from '../data/covers.ts';
import { filmOf } from '../data/films.ts';
import { findActivity } from '../learning.ts';
import { badRequest, file, notAllowed, notFound, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { visit } from './activities.ts';

/** Ids of the questions that a learner has answered in a video, by "user activity". */
const answered = seeded(() => new Map<string, Set<number>>());

function answeredBy({ userId }: Account, activityId: number): Set<number> {
  const key = `${userId} ${activityId}`;
  const ids = answered.now.get(key) ?? new Set();
  answered.now.set(key, ids);
  return ids;
}

function findFilm(activityId: unknown, me: Account) {
  const { activity } = findActivity(activityId, me);
  if (activity.activityType !== ActivityType.VIDEO) throw badRequest('This is not a video.');
  const { questions = [], ...film } = filmOf(activity.activityId);
  const numbered = questions.map(([second, question], index) => ({
    questionId: activity.activityId * 10 + index + 1,
    second,
    question,
  }));
  return { ...activity, ...film, questions: numbered };
}

const questionText = ([itemText, options, right]: Question) =>
  JSON.stringify({
    question: { itemText, items: [] },
    options: options.map((text) => ({ itemText: text, items: [] })),
    correctAnswer: right[0],
    z_correctAnswers: right,
  });

export const videoRoutes = [
  memberRoute('GET', '/main/api/activity/getVideoActivityDetails/:activityId/:a', ({ params }, me) => {
    const { activityId, name, file: media, questions, isMandatory = true } = findFilm(params.activityId, me);
    const { usageAnalytics, ...visited } = visit(me, activityId);
    const pageUrl = `{origin}/assets/media/${media}`;
    const originalUrl = `{origin}/assets/media/${media.includes('/') ? 'turbine.mp4' : media}`;
    return {
      ...visited,
      activityName: name,
      extension: originalUrl.slice(originalUrl.lastIndexOf('.') + 1),
      convertedPagesInfo: [{ pageUrl, previewUrl: `${originalUrl}&session=open`, thumbnailUrl: '' }],
      originalUrl,
      learnerUsageAnalytics: encrypt(JSON.stringify(usageAnalytics)),
      interactiveQuestions: questions.map(({ questionId, second, question }) => ({
        questionId,
        questionObject: JSON.stringify({
          questionObject: questionText(question),
          timeToProjectQuestion: second * 1000,
        }),
      })),
      userAnsweredQuestionIds: [...answeredBy(me, activityId)],
      activityMetaInformation: '',
      allowedViewCount: 0,
      isDownloadable: true,
      isMandatory,
    };
  }),

  memberRoute('POST', '/main/api/activity/submitInteractiveVideoResponse', ({ body }, me) => {
    if (Number(body.userId) !== me.userId) throw notAllowed();
    const { activityId, questions } = findFilm(body.interactiveVideoId, me);
    const found = questions.find(({ questionId }) => questionId === body.questionId);
    if (!found) throw notFound('This question');
    const given = JSON.parse(String(body.userResponseMetadata)).at(-1);
    if (!found.question[2].includes(given?.answer)) throw badRequest('This is not the right answer.');
    answeredBy(me, activityId).add(found.questionId);
    return { status: true };
  }),

  // The logo shown over videos, for organisations without a logo of their own.
  route('GET', '/assets/watermark.png', () => file('image/svg+xml', wordmark('Korval', '#FFFFFF'))),
];
