import type { Account } from '../data/accounts.ts';
import { ActivityType } from '../data/activities.ts';
import { deckActivities, deckOf } from '../data/decks.ts';
import { findActivity } from '../learning.ts';
import { badRequest, notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { visit } from './activities.ts';

/** What each learner has answered, by question. */
const responses = seeded(() => new Map<string, Record<string, unknown>>());
const keyOf = ({ userId }: Account, questionId: number) => `${userId} ${questionId}`;

/** Cards, their items and questions are numbered from the deck's own id. */
const CARDS = 100;

function pageRecord(activityId: number, index: number, me: Account) {
  const { items, question, templateId = '', background } = deckOf(activityId).cards[index];
  const pageId = activityId * CARDS + index + 1;
  return {
    pageId,
    pageSequence: index + 1,
    pageMetaData: {
      templateId,
      consumableBackgroundUrl: background ? `{origin}/assets/covers/${background}` : '',
      backgroundOpacity: 30,
      isQuizTemplate: Boolean(question),
      questionId: question ? pageId : 0,
      questionConfig: question,
      questionResponse: responses.now.get(keyOf(me, pageId)) ?? null,
    },
    pageItems: items.map((item, position) => ({
      ...item,
      pageItemId: pageId * CARDS + position + 1,
      itemSequence: position + 1,
      itemContent: JSON.stringify(item.itemContent),
    })),
  };
}

export const flashcardRoutes = [
  memberRoute('GET', '/main/api/flashcards/getFlashCardActivity/:activityId/:isForced', ({ params }, me) => {
    const { activity } = findActivity(params.activityId, me);
    if (activity.activityType !== ActivityType.FLASHCARDS) throw badRequest('This is not a deck of cards.');
    const { activityId } = activity;
    const { look, cards } = deckOf(activityId);
    return {
      ...visit(me, activityId),
      activityMetaData: JSON.stringify(look),
      flashcardPages: cards.map((_, index) => pageRecord(activityId, index, me)),
      isMandatory: true,
      isPublished: true,
      isValid: true,
    };
  }),

  memberRoute('POST', '/main/api/flashcards/saveQuestionResponse/:questionId', ({ params, body }, me) => {
    const questionId = Number(params.questionId);
    const { activity } = findActivity(Math.floor(questionId / CARDS), me);
    const isDeck = deckActivities.some(({ activityId }) => activityId === activity.activityId);
    const card = isDeck ? deckOf(activity.activityId).cards[(questionId % CARDS) - 1] : undefined;
    if (!card?.question) throw notFound('This question');
    if (body.answerState !== 2 && body.answerState !== 3) throw badRequest('There is no answer.');
    responses.now.set(keyOf(me, questionId), body);
    return { status: true };
  }),
];
