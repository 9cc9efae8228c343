import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { isRefusal } from '../../core/requests/failures';
import { updateVideoInteractiveUserResponse } from './requests';
import type { VideoInteractiveQuestion } from './VideoInteractiveQuestion';

export interface InteractiveAnswer {
  /** The option's number, counted from 1. */
  answer: number;
  isCorrect: boolean;
  /** Whether the learner has watched the part before the question again. */
  isRewatched?: boolean;
}

const PATH = 'api/activity/submitInteractiveVideoResponse';

type Delivery = 'sent' | 'queued' | 'failed';

/** `last` says what became of the answer before this one. An answer that failed has to be sent again. */
async function deliver(body: object, last: Delivery): Promise<Delivery> {
  const user = AppHelper.getAppUser();
  const canQueue = user.allowOffline();
  // On a silent line, each answer would wait a minute for a reply, and be lost if somebody ended the app.
  const isToBeTried = AppHelper.getOnlineStatus() && last !== 'queued';
  if (isToBeTried || !canQueue) {
    try {
      await updateVideoInteractiveUserResponse(PATH, body);
      return 'sent';
    } catch (failure) {
      // Count a refused answer as delivered: the server would refuse it every time, and the next answers
      // would wait for it.
      if (isRefusal(failure)) return 'sent';
      if (!canQueue) return 'failed';
    }
  }
  const isQueued = await OfflineHelper.persistSyncData({
    serviceUrl: AppHelper.getApiUrl(PATH),
    dataToSave: JSON.stringify(body),
    callType: MethodTypes.POST,
    userName: user.userName,
  });
  return isQueued ? 'queued' : 'failed';
}

/** Sends the learner's answers to the server, and tries again if that fails. */
export class InteractiveAnswers {
  private given: InteractiveAnswer[] = [];
  private unsent: object[] = [];
  private isSending = false;

  constructor(private readonly interactiveVideoId: number) {}

  /** Wrong answers are kept until the right one follows, and sent together with it. */
  add(answer: InteractiveAnswer, { questionId, questionObject }: VideoInteractiveQuestion) {
    this.given.push(answer);
    if (!answer.isCorrect) return;
    this.unsent.push({
      interactiveVideoId: this.interactiveVideoId,
      userResponseMetadata: JSON.stringify(this.given),
      userId: AppHelper.getAppUser().userId,
      questionId,
      correctOption: questionObject.getCorrectAnswers()[0],
    });
    this.given = [];
    void this.send();
  }

  async send() {
    if (this.isSending) return;
    this.isSending = true;
    let last: Delivery = 'sent';
    while (this.unsent.length > 0 && last !== 'failed') {
      last = await deliver(this.unsent[0], last);
      if (last !== 'failed') this.unsent.shift();
    }
    this.isSending = false;
  }
}
