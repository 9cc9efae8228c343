import { AppHelper } from '../../core/AppHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { isRefusal } from '../../core/requests/isRefusal';
import { updateVideoInteractiveUserResponse } from './requests';
import type { VideoInteractiveQuestion } from './VideoInteractiveQuestion';

export interface InteractiveAnswer {
  /** An option's number, from 1. */
  answer: number;
  isCorrect: boolean;
  /** The learner has watched the part before the question again. */
  isRewatched?: boolean;
}

const PATH = 'api/activity/submitInteractiveVideoResponse';

/** False when it has to be sent again. */
async function deliver(body: object) {
  const user = AppHelper.getAppUser();
  const canQueue = user.allowOffline();
  if (AppHelper.getOnlineStatus() || !canQueue) {
    try {
      await updateVideoInteractiveUserResponse(PATH, body);
      return true;
    } catch (failure) {
      // It would be refused for ever, and hold up those after it.
      if (isRefusal(failure)) return true;
      if (!canQueue) return false;
    }
  }
  return OfflineHelper.persistSyncData({
    serviceUrl: AppHelper.getApiUrl(PATH),
    dataToSave: JSON.stringify(body),
    callType: MethodTypes.POST,
    userName: user.userName,
  });
}

/** Brings what the learner has answered to the server; what does not get there is sent again. */
export class InteractiveAnswers {
  private given: InteractiveAnswer[] = [];
  private unsent: object[] = [];
  private isSending = false;

  constructor(private readonly interactiveVideoId: number) {}

  /** Wrong answers travel with the right one that ends them. */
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
    while (this.unsent.length > 0 && (await deliver(this.unsent[0]))) this.unsent.shift();
    this.isSending = false;
  }
}
