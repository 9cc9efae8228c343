import { AppHelper } from '../../../core/AppHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { urlPart } from '../../../core/lib/urlPart';
import { MethodTypes } from '../../../core/requests/AjaxCaller';
import { getJson, requestText } from '../../../core/requests/request';
import { upload } from '../../../core/requests/uploads';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';

/** What was seen in one picture of the learner. */
export interface FaceValidation {
  book?: boolean;
  cellPhone?: boolean;
  faceMatched?: boolean;
  multiplePerson?: boolean;
}

export interface IdentityResult {
  identityResult?: string;
  /** From 0 to 1. */
  identityResultScore?: number;
  /** The verdict of a person who has checked the result. */
  modifiedResult?: string;
}

/** Orientations as in `OrientationHelper.DeviceOrientationStates`. */
export interface LearnerPhoto {
  uri: string;
  deviceOrientation: number;
  pictureOrientation: number;
}

function learner() {
  const { userId, dbPointer } = AppHelper.getAppUser();
  return { userId, clientId: dbPointer.toLowerCase() };
}

const faceUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.FACE_CONTROLLER, path);

const learnerQuery = () => {
  const { userId, clientId } = learner();
  return `userId=${urlPart(userId)}&clientId=${urlPart(clientId)}`;
};

export const proctoringRequests = {
  /** Deletes what was recorded in an earlier attempt. The quiz starts even if this fails. */
  deleteExistingProctoredDetails(quizId: number) {
    if (!ApplicationSettingsHelper.isProctoredAssessmentEnabled) return;
    const serviceUrl = faceUrl(`QuizData?${learnerQuery()}&quizId=${urlPart(quizId)}`);
    requestText({ serviceUrl, callType: MethodTypes.DELETE }).catch(() => undefined);
  },

  /** Resolves with an empty record for quizzes without proctoring. */
  async fetchOrStoreProctoredResults(quizId: number, isProctored: boolean): Promise<IdentityResult> {
    if (!isProctored || !ApplicationSettingsHelper.isProctoredAssessmentEnabled) return {};
    const { userId } = learner();
    const result = await getJson<IdentityResult | null>(
      AppHelper.getMicroServiceUrl(
        AppHelper.MicroServiceTypes.QUIZ,
        `proctoredquizzes/${urlPart(quizId)}/identityresult/${urlPart(userId)}`,
      ),
    );
    if (!result) throw new Error('There is no result');
    return result;
  },

  async isFaceAvailableForThisUser(): Promise<boolean> {
    const reply = await getJson<{ status_code?: number } | null>(
      faceUrl(`checkIfUserExists?${learnerQuery()}`),
    );
    if (!reply) throw new Error('The service did not say');
    return reply.status_code === 200;
  },

  async validateFace(quizId: number, photo: LearnerPhoto): Promise<{ response_dict?: FaceValidation }> {
    const { userId, clientId } = learner();
    const now = Date.now();
    const fields = {
      userId,
      clientId,
      quizId,
      timeStamp: now,
      deviceOrientation: photo.deviceOrientation,
      pictureOrientation: photo.pictureOrientation,
    };
    const { body } = await upload({
      url: faceUrl('OverallFaceValidation'),
      file: { path: photo.uri, mimeType: 'image/jpeg' },
      form: {
        fields: Object.entries(fields).map(([name, value]) => ({ name, value: String(value) })),
        fieldName: 'imgData',
        fileName: `${userId}-${clientId}-${quizId}-${now}.jpeg`,
      },
    });
    const reply = parseJson(body);
    if (!reply) throw new Error('The service did not say');
    return reply;
  },
};
