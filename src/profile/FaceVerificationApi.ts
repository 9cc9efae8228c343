import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { expectReply } from '../core/requests/expectReply';
import { rememberOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import { getJson, requestJson } from '../core/requests/request';
import { throwIfRefused } from '../core/requests/throwIfRefused';
import { upload } from '../core/requests/uploads';
import { CorpUser } from '../models/user/CorpUser';
import { K12User } from '../models/user/K12User';

export interface IdentityVerificationRecord {
  /** One of `ApprovalStatus`. */
  verificationStatus: number;
  /** Why the photo was rejected. */
  reason?: string;
  imageUrl?: string;
}

const PLACE = 'faceCheck';

const recordUrl = () =>
  AppHelper.getMicroServiceUrl(
    AppHelper.MicroServiceTypes.QUIZ,
    `proctoredquizzes/identityverifications/${urlPart(AppHelper.getAppUser().userId)}`,
  );

/** Requests about the signed-in person's profile and their photo for proctored quizzes. */
export const FaceVerificationApi = {
  getFaceVerificationStatusForProctored: async () =>
    withOwnWrites(PLACE, await expectReply(getJson<IdentityVerificationRecord | null>(recordUrl()))),

  async getProfileDetails(): Promise<CorpUser | K12User> {
    const user = AppHelper.getAppUser();
    const path = `api/user/getUserInfo/${urlPart(user.userId)}`;
    const record = await expectReply(getJson<Record<string, any> | null>(AppHelper.getApiUrl(path)));
    return user.isK12Segment() ? new K12User(record) : new CorpUser(record);
  },

  /** A temporary address at which anybody can download the uploaded file. */
  getShareAccessUrlForFileUpload: (url: string) =>
    expectReply(
      getJson<string | null>(
        AppHelper.getMicroServiceUrl(
          AppHelper.MicroServiceTypes.FILE_UPLOAD,
          `api/fileupload/getSharedAccessUrl?url=${urlPart(url)}`,
        ),
      ),
    ),

  async modifyProctoredIdentityVerificationStatus(
    changes: Partial<IdentityVerificationRecord>,
  ): Promise<void> {
    throwIfRefused(
      await requestJson({
        serviceUrl: recordUrl(),
        callType: MethodTypes.PATCH,
        parameterString: JSON.stringify(changes),
      }),
    );
    rememberOwnWrite<IdentityVerificationRecord>(PLACE, (held) =>
      held.imageUrl === changes.imageUrl ? held : { ...held, ...changes },
    );
  },

  /** Checks whether the photo shows one clear face. If not, `status_code` says what is wrong. */
  async validateForFacialLandmarks(photoUri: string): Promise<{ status_code?: number }> {
    const { userId, dbPointer } = AppHelper.getAppUser();
    const { body } = await upload({
      url: AppHelper.getMicroServiceUrl(
        AppHelper.MicroServiceTypes.FACE_CONTROLLER,
        'FaceValidation?checkSimilarFace=false',
      ),
      file: { path: photoUri, mimeType: 'image/jpeg' },
      form: {
        fieldName: 'imgData',
        fileName: `${userId}-${dbPointer.toLowerCase()}-${Date.now()}.jpeg`,
      },
    });
    return JSON.parse(body);
  },
};
