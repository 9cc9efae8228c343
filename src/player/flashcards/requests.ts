import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { urlPart } from '../../core/lib/urlPart';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, requestText } from '../../core/requests/request';
import { throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import type { ActivityAddress } from '../ActivityLoader';
import { FlashcardActivity, type FlashcardActivityRecord } from './deck/FlashcardActivity';
import type { FlashcardPage } from './deck/FlashcardPage';
import type { FlashcardAnswer } from './deck/FlashcardQuestion';
import { loadDeckFonts } from './items/deckFonts';

const moduleQuery = ({ isHostedModule, moduleId }: Omit<ActivityAddress, 'activityId'>) =>
  `?isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`;

/** Loads a deck, which starts a visit on the server. Resolves with null if the deck has no cards. */
export async function fetchFlashActivity(address: ActivityAddress): Promise<FlashcardActivity | null> {
  const path = `api/flashcards/getFlashCardActivity/${urlPart(address.activityId)}/false`;
  const record = await expectReply<FlashcardActivityRecord>(
    getJson(AppHelper.getApiUrl(path + moduleQuery(address))),
  );
  await loadDeckFonts(record);
  const activity = new FlashcardActivity(record);
  return activity.flashcardPages.length > 0 ? activity : null;
}

/**
 * Checks an answer and saves it. If saving fails, the question counts as unanswered again. `timeSpent` is in
 * milliseconds. An answer whose time ran out is always wrong.
 */
export async function saveFlashcardQuestionResponse(
  page: FlashcardPage,
  answer: FlashcardAnswer,
  timeSpent: number,
  module: Omit<ActivityAddress, 'activityId'>,
): Promise<{ isCorrect: boolean }> {
  const { questionConfig: question, questionResponse: response } = page.pageMetaData;
  if (!question || !response) throw new Error('This card asks nothing');
  const isCorrect = !response.isTimedOut() && question.isCorrect(answer);
  if (!response.isAnswered()) response.markAsAnswered(answer, isCorrect);
  response.setScore(isCorrect ? question.getScore() : question.getNegativeScore());
  response.setTimeSpent(timeSpent);
  const path = `api/flashcards/saveQuestionResponse/${urlPart(page.pageMetaData.getQuestionId())}`;
  try {
    const reply = await requestText({
      serviceUrl: AppHelper.getApiUrl(path + moduleQuery(module)),
      callType: MethodTypes.POST,
      parameterString: JSON.stringify(response),
    });
    if (!reply) throw new Error('The answer was not confirmed');
    const verdict = parseJson(reply);
    // The reply may be a bare "false" for a wrong answer, so that isn't a failure.
    throwIfStatusFalse(verdict);
  } catch (failure) {
    response.markAsUnansweredOnSubmitFailure();
    throw failure;
  }
  return { isCorrect };
}
