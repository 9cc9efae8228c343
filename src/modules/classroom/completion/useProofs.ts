import { useState } from 'react';
import { FileProcessing } from '../../../core/files/FileProcessing';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { showSnackbar } from '../../../core/notices';
import { showFailure } from '../../../core/showFailure';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../../core/theme/constants';
import { FILE_PICKER_OPTIONS_ID, type FileStatus } from '../../../media/pickers/FilePickerView';
import type { PickedFile } from '../../../platform/pickers';
import { useLoad } from '../../../ui/lists/useLoad';
import { useLatest } from '../../../ui/useLatest';
import { showSomethingWentWrong } from '../../details/enrolmentFailure';
import { type BatchToComplete, ClassroomBatchApi, type Proof } from '../ClassroomBatchApi';
import type { ShowLoader } from './useLoaderBox';

const texts = () => CurrentLanguage.Language.classroom;

const isAccepted = ({ type = '' }: PickedFile) => FileProcessing.isImageFile(type.split('/')[1]);

async function send(batchId: number, photo: PickedFile): Promise<Proof[]> {
  const stored = await ClassroomBatchApi.uploadBatchAttachment(batchId, photo);
  if (stored.length === 0) throw new Error('The server has stored nothing');
  return stored;
}

/** The photos that prove that a batch has taken place. */
export function useProofs({ moduleId, batchId }: BatchToComplete, showLoader: ShowLoader) {
  const load = useLoad({
    key: ['batchProofs', moduleId, batchId],
    load: () => ClassroomBatchApi.getBatchProofAttachments(moduleId, batchId),
  });
  const newest = useLatest(load);
  const change = (update: (proofs: Proof[]) => Proof[]) => {
    load.setData(update);
    // The reload that is under way may not know of this change yet.
    if (newest.current.isRefreshing) void load.refresh();
  };
  /** Photos whose upload failed. They can be sent again. */
  const [unsent, setUnsent] = useState<PickedFile[]>([]);
  const forgetUnsent = (photo: PickedFile) => setUnsent((all) => all.filter((one) => one !== photo));

  const upload = async (photo: PickedFile) => {
    showLoader(texts().uploadingProof);
    try {
      const stored = await send(batchId, photo);
      change((proofs) => [...proofs, ...stored]);
      forgetUnsent(photo);
      showSnackbar({
        text: texts().attachmentUploadMessage,
        duration: SNACKBAR_DURATION,
        backgroundColor: CurrentTheme.Theme.SUCCESS,
      });
    } catch {
      setUnsent((all) => [...all.filter((one) => one !== photo), photo]);
      showFailure(CurrentLanguage.Language.fileUpload.errorUploadingFile);
    }
    showLoader(null);
  };

  /** Photos from the camera are accepted in any format. */
  const takePhoto = ({ error, response, id }: FileStatus) => {
    if (error || !response?.uri) return;
    if (id === FILE_PICKER_OPTIONS_ID.CAMERA || isAccepted(response)) {
      void upload(response);
      return;
    }
    const supportedFormats = FileProcessing.SupportedImageFileExtensions.join(',');
    showFailure(fillTerms(texts().unsupportedFile, { supportedFormats }));
  };

  const remove = async (attachmentId: number) => {
    showLoader(texts().deletingProof);
    try {
      await ClassroomBatchApi.deleteBatchProofAttachment(attachmentId);
      change((proofs) => proofs.filter((proof) => proof.attachmentId !== attachmentId));
      showSnackbar({
        text: texts().deleteAttachmentSuccessfulMessage,
        backgroundColor: CurrentTheme.Theme.SUCCESS,
      });
    } catch {
      showSomethingWentWrong();
      // If only the reply was lost, the photo is gone, and the server would refuse every further try.
      void load.refresh();
    }
    showLoader(null);
  };

  return {
    loadingState: load.loadingState,
    retry: load.retry,
    proofs: load.data ?? [],
    unsent,
    sendAgain: (photo: PickedFile) => void upload(photo),
    forgetUnsent,
    takePhoto,
    remove: (attachmentId: number) => void remove(attachmentId),
  };
}
