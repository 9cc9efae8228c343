import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { newRecordingPath } from '../../core/files/personalFolders';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showAlert } from '../../core/notices';
import { mayRecord } from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { PickedFile } from '../../platform/pickers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { afterInteractions } from '../../ui/interactions';
import { useLatest } from '../../ui/useLatest';
import { useSystemCamera } from '../camera/useSystemCamera';
import { FileAttachment } from '../FileAttachment';
import { FileErrorTypes } from '../FileErrorTypes';
import { FileFormatHelper } from '../FileFormatHelper';
import { type AttachmentOptionsHandle, AttachmentOptionsModalView } from './AttachmentOptionsModalView';
import { AudioRecordingModal } from './AudioRecordingModal';
import { openFilesFromSheet } from './openFilesFromSheet';
import {
  FILE_PICKER_OPTIONS_ID,
  type FileStatus,
  isFileAllowed,
  type MediaConfig,
  type PickOutcome,
  pickDocument,
  pickFromGallery,
  takeWithCamera,
} from './pickFile';
import { showActionSheet } from './showActionSheet';

export { FILE_PICKER_OPTIONS_ID, type FileStatus };

export interface FilePickerHandle {
  /** Opens the list of sources; without `showMultipleOptions`, the document picker. */
  openPicker(): void;
  showDocumentPicker(): void;
  openCamera(): void;
  openVideo(): void;
  openPhotosAndVideos(): void;
  openAudioRecordingModal(): void;
}

export interface FilePickerViewProps {
  ref?: Ref<FilePickerHandle>;
  onFileStatusChange: (status: FileStatus) => void;
  /** Lower-case extensions without a dot. Without this, all files are allowed. */
  allowedFileTypes?: string[];
  /** One of `FileAttachment.AttachmentTypes`. */
  fileType?: number;
  showMultipleOptions?: boolean;
  /** Shows the accepted file types above the list of sources. */
  isUploadRestrictionEnabled?: boolean;
  hideAudio?: boolean;
  hideCamera?: boolean;
  hideGallery?: boolean;
  hideOthers?: boolean;
  hideVideo?: boolean;
  /** Reports a picked file at once; otherwise only after running animations. */
  isFromWebView?: boolean;
  /** These three override the default settings of each source. Only their first values are used. */
  cameraConfig?: MediaConfig;
  videoConfig?: MediaConfig;
  photosAndVideosConfig?: MediaConfig;
  /** If set, pictures come with their content as Base64. */
  onImagePick?: unknown;
}

const DOCUMENT_TYPES: Record<number, string[] | undefined> = {
  [FileAttachment.AttachmentTypes.AUDIO]: ['audio/*'],
  [FileAttachment.AttachmentTypes.IMAGE]: ['image/*'],
};

/** The settings that are taken from the first props; later changes have no effect. */
function settle(props: FilePickerViewProps) {
  const { allowedFileTypes = [], hideAudio = true, hideVideo = true } = props;
  const includeBase64 = Boolean(props.onImagePick);
  return {
    isChecking: allowedFileTypes.length > 0,
    hidden: {
      camera: props.hideCamera,
      video: hideVideo,
      audio: hideAudio,
      gallery: props.hideGallery || !FileFormatHelper.canShowGallery(allowedFileTypes),
      files: props.hideOthers,
    },
    camera: {
      cameraType: 'back',
      mediaType: 'photo',
      includeBase64,
      quality: 0.5,
      maxWidth: 1000,
      maxHeight: 1000,
      ...props.cameraConfig,
    } satisfies MediaConfig,
    video: {
      cameraType: 'back',
      mediaType: 'video',
      videoQuality: 'low',
      selectionLimit: 1,
      durationLimit: 120,
      ...props.videoConfig,
    } satisfies MediaConfig,
    gallery: {
      mediaType: 'mixed',
      includeBase64,
      videoQuality: 'low',
      durationLimit: 120,
      selectionLimit: 1,
      ...props.photosAndVideosConfig,
    } satisfies MediaConfig,
  };
}

/** Lets the user pick a file from the allowed sources. Draws nothing until opened through its `ref`. */
export function FilePickerView(props: FilePickerViewProps) {
  const [settled] = useState(() => settle(props));
  const [audioPath, setAudioPath] = useState('');
  const sheet = useRef<AttachmentOptionsHandle>(null);
  const recorder = useRef<ModalBoxHandle>(null);
  const systemCamera = useSystemCamera();
  const latest = useLatest(props);
  useEffect(() => {
    if (audioPath) recorder.current?.open();
  }, [audioPath]);

  const report = (status: FileStatus) => latest.current.onFileStatusChange(status);

  const finish = ({ status, message, isUnsupported }: PickOutcome) => {
    if (isUnsupported) {
      const { fileUpload, common } = CurrentLanguage.Language;
      const types = (latest.current.allowedFileTypes ?? []).map((type) => `.${type}`).join(', ');
      showAlert({
        message: fillTerms(fileUpload.formatNotSupported, {
          supportedFormats: types,
        }),
        buttons: [{ text: common.closeText }],
        isCancelable: true,
      });
    }
    if (!status) return;
    if (status.error || latest.current.isFromWebView) report(status);
    else afterInteractions(() => report(status));
    if (message) setTimeout(() => showFailure(message), 500);
  };
  const run = async (pick: Promise<PickOutcome | null>) => {
    const outcome = await pick;
    if (outcome) finish(outcome);
  };

  const isAllowed = (file: PickedFile) =>
    !settled.isChecking || isFileAllowed(file, latest.current.allowedFileTypes ?? []);

  const openRecorder = async () => {
    if (!(await mayRecord())) {
      showFailure(CurrentLanguage.Language.fileUpload.needAudioPermission);
      report({
        error: true,
        customReason: FileErrorTypes.PICKERERROR,
        id: FILE_PICKER_OPTIONS_ID.RECORD_AUDIO,
      });
      return;
    }
    if (settled.hidden.audio) return;
    setAudioPath(newRecordingPath());
  };

  const showDocumentPicker = () =>
    void run(
      pickDocument(DOCUMENT_TYPES[latest.current.fileType ?? FileAttachment.AttachmentTypes.FILE], isAllowed),
    );
  const openCamera = () =>
    void run(takeWithCamera(FILE_PICKER_OPTIONS_ID.CAMERA, systemCamera.open, settled.camera));
  const openVideo = () =>
    void run(takeWithCamera(FILE_PICKER_OPTIONS_ID.VIDEO, systemCamera.open, settled.video));
  const openPhotosAndVideos = () => {
    const needsBase64 = Boolean(latest.current.onImagePick);
    void run(pickFromGallery(needsBase64 ? settled.camera : settled.gallery, isAllowed, needsBase64));
  };
  const openAudioRecordingModal = () => void openRecorder();

  const isiOS = PlatformHelper.isiOS();
  const { common, fileUpload } = CurrentLanguage.Language;
  const { hidden } = settled;
  const sources = [
    !hidden.camera && { name: common.cameraText, icon: ImageAssets.cameraSVG, onPress: openCamera },
    !hidden.video && { name: common.videoText, icon: ImageAssets.videoSVG, onPress: openVideo },
    !hidden.audio && {
      name: CurrentLanguage.Language.fileUpload.recordAudio,
      icon: ImageAssets.micSVG,
      onPress: openAudioRecordingModal,
    },
    !hidden.gallery && {
      name: isiOS ? fileUpload.photosAndVideos : fileUpload.gallery,
      icon: ImageAssets.photoThumbnailSVG,
      onPress: openPhotosAndVideos,
    },
    !hidden.files && {
      name: isiOS ? fileUpload.all : fileUpload.showAll,
      icon: ImageAssets.attachmentSVG,
      onPress: showDocumentPicker,
    },
  ].filter((source) => source !== false);

  const openPicker = () => {
    const { showMultipleOptions, isUploadRestrictionEnabled, allowedFileTypes } = latest.current;
    if (!showMultipleOptions) showDocumentPicker();
    else if (!isiOS) sheet.current?.openModal();
    else {
      showActionSheet({
        title: isUploadRestrictionEnabled
          ? FileFormatHelper.getSupportedFormatsInfo(allowedFileTypes)
          : undefined,
        cancelText: common.cancelText,
        options: sources,
      });
    }
  };

  useImperativeHandle(props.ref, () => ({
    openPicker,
    showDocumentPicker,
    openCamera,
    openVideo,
    openPhotosAndVideos,
    openAudioRecordingModal,
  }));

  return (
    <>
      {!isiOS && (
        <AttachmentOptionsModalView
          ref={sheet}
          // Wait until the sheet has closed: until then the system can't open its camera.
          options={sources.map(({ onPress, ...source }) => {
            const isForFiles = onPress === openPhotosAndVideos || onPress === showDocumentPicker;
            return {
              ...source,
              onPress: () => (isForFiles ? openFilesFromSheet : afterInteractions)(onPress),
            };
          })}
          isUploadRestrictionEnabled={props.isUploadRestrictionEnabled}
          allowedFileTypes={props.allowedFileTypes}
        />
      )}
      {audioPath !== '' && (
        <AudioRecordingModal
          key={audioPath}
          forwardedRef={recorder}
          audioPath={audioPath}
          onFileStatusChange={(status) => {
            setAudioPath('');
            // iPhones ask for the microphone only now. `true` stands for a cancel.
            if (status.error && status.error !== true) showFailure(fileUpload.unableRecordAudio);
            report({ ...status, id: FILE_PICKER_OPTIONS_ID.RECORD_AUDIO });
          }}
        />
      )}
      {systemCamera.view}
    </>
  );
}
