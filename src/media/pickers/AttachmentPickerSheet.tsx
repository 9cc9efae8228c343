import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { isPermissionsDenied, requestImageUploadPermission } from '../../core/permissions/PermissionsHelper';
import { showFailure, showFailureBriefly } from '../../core/showFailure';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type MediaOptions, PERMISSION_ERROR, type PickedFile, pickers } from '../../platform/pickers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { afterInteractions } from '../../ui/interactions';
import { useSystemCamera } from '../camera/useSystemCamera';
import { FileAttachment } from '../FileAttachment';
import type { CompletedUpload } from '../uploads/requests';
import { UploadSheet } from '../uploads/UploadSheet';
import { type AttachmentOptionsHandle, AttachmentOptionsModalView } from './AttachmentOptionsModalView';
import { type FilePickerHandle, FilePickerView } from './FilePickerView';
import { noticeWhilePicking } from './noticeWhilePicking';
import { openFilesFromSheet } from './openFilesFromSheet';
import { cameraNotice, type MediaConfig } from './pickFile';

const SIZE_LIMIT = 10;
const MEBIBYTE = 1024 * 1024;

export interface AttachmentPickerSheetHandle {
  /** `contextType` is one of `FileProcessing.FileContextTypes`. */
  openAttachmentOptions(contextType: number): void;
}

export interface AttachmentPickerSheetProps {
  ref?: Ref<AttachmentPickerSheetHandle>;
  onUploadComplete: (reply: CompletedUpload & { fileId: number }) => void;
  /**
   * If set, only pictures are offered, and this gets each one as soon as it is picked. A profile picture is
   * then not uploaded here.
   */
  onImagePick?: (picked: { response: PickedFile }) => void;
}

const photoConfig: MediaConfig = {
  mediaType: 'photo',
  quality: 0.2,
  maxWidth: 1000,
  maxHeight: 1000,
  includeBase64: true,
  selectionLimit: 1,
};
const videoConfig: MediaConfig = {
  mediaType: 'video',
  quality: 0.7,
  maxWidth: 1000,
  maxHeight: 1000,
  videoQuality: 'medium',
  durationLimit: 120,
};

const DOCUMENT_TYPES = [
  'application/msword',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/vnd.ms-powerpoint',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  'application/pdf',
  'image/*',
  'audio/*',
  'video/*',
];

/** Lets the user choose a source, pick a file from it and upload that. */
export function AttachmentPickerSheet(props: AttachmentPickerSheetProps) {
  const { onImagePick } = props;
  const [contextType, setContextType] = useState<number>();
  const [file, setFile] = useState<PickedFile | null>(null);
  const options = useRef<AttachmentOptionsHandle>(null);
  const picker = useRef<FilePickerHandle>(null);
  const uploader = useRef<ModalBoxHandle>(null);
  const systemCamera = useSystemCamera();

  useImperativeHandle(props.ref, () => ({
    openAttachmentOptions: (type) => {
      setContextType(type);
      setTimeout(() => options.current?.openModal(), 300);
    },
  }));

  const accept = (picked: PickedFile) => {
    onImagePick?.({ response: picked });
    if (onImagePick && contextType === FileProcessing.FileContextTypes.PROFILE_PICTURE) return;
    const size = Number(((picked.fileSize ?? 0) / MEBIBYTE).toFixed(2));
    if (size > SIZE_LIMIT) {
      setTimeout(() => showFailureBriefly(CurrentLanguage.Language.peopleEvaluation.fileSizeAlert), 300);
      return;
    }
    setFile(picked);
    setTimeout(() => uploader.current?.open(), 300);
  };

  const openCamera = async (config: MediaConfig) => {
    const { fileUpload, chat } = CurrentLanguage.Language;
    try {
      if (PlatformHelper.isAndroid() && isPermissionsDenied(await requestImageUploadPermission())) {
        setTimeout(() => showFailure(cameraNotice(PERMISSION_ERROR, fileUpload.unableToLoadImage)), 500);
        return;
      }
      const assets = await systemCamera.open(config as MediaOptions);
      if (assets) accept(await SimpleFileHelper.getImagePickerFileResponse({ assets }));
    } catch (failure) {
      showFailureBriefly(cameraNotice(failure, chat.alert.failedToLoadMedia));
    }
  };

  const openDocuments = async () => {
    try {
      const picked = await noticeWhilePicking(pickers.pickDocuments({ types: DOCUMENT_TYPES }));
      if (picked) accept(await SimpleFileHelper.getDocumentPickerFileResponse(picked));
    } catch {
      showFailureBriefly(CurrentLanguage.Language.chat.alert.failedToLoadMedia);
    }
  };

  const { fileUpload, common } = CurrentLanguage.Language;
  const isiOS = PlatformHelper.isiOS();
  // Wait until the sheet has closed: until then the system can't open its camera.
  const whenGone = (run: () => void) => () => void afterInteractions(run);
  const gallery = {
    name: isiOS && !onImagePick ? fileUpload.photosAndVideos : fileUpload.gallery,
    icon: ImageAssets.photoThumbnailSVG,
    onPress: () => openFilesFromSheet(() => picker.current?.openPhotosAndVideos()),
  };
  const camera = {
    name: common.cameraText,
    icon: ImageAssets.cameraSVG,
    onPress: whenGone(() => openCamera(photoConfig)),
  };
  /** Android's camera records in full quality. Say so before: afterwards, the video would be refused. */
  const openVideoCamera = () => {
    if (!PlatformHelper.isAndroidApp()) return openCamera(videoConfig);
    showAlert({
      message: CurrentLanguage.Language.peopleEvaluation.filmSizeNotice,
      buttons: [
        { text: common.cancelText, style: 'cancel' },
        { text: common.continueText, style: 'default', onPress: whenGone(() => openCamera(videoConfig)) },
      ],
      isCancelable: true,
    });
  };
  const others = [
    {
      name: common.videoText,
      icon: ImageAssets.videoSVG,
      onPress: whenGone(openVideoCamera),
    },
    {
      name: isiOS ? fileUpload.all : fileUpload.showAll,
      icon: ImageAssets.attachmentSVG,
      onPress: () => openFilesFromSheet(openDocuments),
    },
  ];

  const { AttachmentTypes } = FileAttachment;
  return (
    <>
      <AttachmentOptionsModalView
        ref={options}
        options={onImagePick ? [gallery, camera] : [gallery, camera, ...others]}
      />
      <FilePickerView
        ref={picker}
        showMultipleOptions
        isFromWebView
        hideAudio={false}
        fileType={onImagePick ? AttachmentTypes.IMAGE : AttachmentTypes.FILE}
        onImagePick={onImagePick}
        onFileStatusChange={({ error, response }) => {
          if (!error && response?.uri) accept(response);
        }}
      />
      {systemCamera.view}
      <UploadSheet
        ref={uploader}
        fileResponse={file}
        onImagePick={onImagePick}
        contextType={contextType}
        onUploadCancel={() => uploader.current?.close()}
        onUploadComplete={(reply) => {
          uploader.current?.close();
          props.onUploadComplete({ ...reply, fileId: Date.now() });
        }}
      />
    </>
  );
}
