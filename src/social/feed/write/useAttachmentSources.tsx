import { type ReactNode, useRef, useState } from 'react';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readList } from '../../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../../core/showFailure';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { useSystemCamera } from '../../../media/camera/useSystemCamera';
import { FileAttachment } from '../../../media/FileAttachment';
import { FileFormatHelper } from '../../../media/FileFormatHelper';
import {
  type AttachmentOptionsHandle,
  AttachmentOptionsModalView,
} from '../../../media/pickers/AttachmentOptionsModalView';
import { type FilePickerHandle, FilePickerView } from '../../../media/pickers/FilePickerView';
import { openFilesFromSheet } from '../../../media/pickers/openFilesFromSheet';
import {
  cameraNotice,
  FILE_PICKER_OPTIONS_ID,
  type MediaConfig,
  takeWithCamera,
} from '../../../media/pickers/pickFile';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { afterInteractions } from '../../../ui/interactions';
import { AttachedFilesSheet } from './AttachedFilesSheet';
import type { AttachedFile, AttachedFiles, AttachmentKind } from './attachedFiles';

const { CAMERA, VIDEO, FILES, GALLERY } = FILE_PICKER_OPTIONS_ID;

const photoConfig: MediaConfig = { mediaType: 'photo', quality: 0.5, maxWidth: 1000, maxHeight: 1000 };
const videoConfig: MediaConfig = { mediaType: 'video', videoQuality: 'medium', durationLimit: 120 };

interface AttachmentSourcesProps {
  files: AttachedFiles;
  addFile: (kind: AttachmentKind, file: AttachedFile) => void;
  removeFile: (kind: AttachmentKind, file: AttachedFile) => void;
  /** Offers a recording among the sources. */
  onRecord?: () => void;
}

/** The sheets where people add files to a comment and remove them. */
export function useAttachmentSources({ files, addFile, removeFile, onRecord }: AttachmentSourcesProps) {
  const [attachmentType, setAttachmentType] = useState<AttachmentKind>('attachmentFiles');
  const options = useRef<AttachmentOptionsHandle>(null);
  const list = useRef<ModalBoxHandle>(null);
  const picker = useRef<FilePickerHandle>(null);
  const camera = useSystemCamera();
  const allowedFileTypes = readList(ApplicationSettingsHelper.allowedFileTypes.Riru);

  const openCamera = async (kind: AttachmentKind, id: typeof CAMERA | typeof VIDEO) => {
    const outcome = await takeWithCamera(id, camera.open, id === VIDEO ? videoConfig : photoConfig);
    if (!outcome?.status) return;
    const { error, response } = outcome.status;
    if (error) showFailure(cameraNotice(response, CurrentLanguage.Language.chat.alert.failedToLoadMedia));
    else addFile(kind, response);
  };
  const open: Partial<Record<AttachmentKind, () => void>> = {
    attachmentFiles: () => picker.current?.showDocumentPicker(),
    galleryFiles: () => picker.current?.openPhotosAndVideos(),
    imageAttachments: () => void openCamera('imageAttachments', CAMERA),
    videoAttachments: () => void openCamera('videoAttachments', VIDEO),
  };
  const openFromSheet = (kind: AttachmentKind) => {
    const isForFiles = kind === 'attachmentFiles' || kind === 'galleryFiles';
    // Wait until the sheet is closed: the system can't open its camera before that.
    (isForFiles ? openFilesFromSheet : afterInteractions)(() => open[kind]?.());
  };

  const { common, fileUpload } = CurrentLanguage.Language;
  const source = (kind: AttachmentKind, name: string, icon: GlyphName) => ({
    name,
    icon,
    count: files[kind].length,
    onPress: () => {
      setAttachmentType(kind);
      if (files[kind].length > 0) afterInteractions(() => list.current?.open());
      else openFromSheet(kind);
    },
  });
  const galleryName = PlatformHelper.isiOS() ? fileUpload.photosAndVideos : fileUpload.gallery;
  const attachmentOptions = [
    source('attachmentFiles', common.filesText, ImageAssets.attachmentSVG),
    ...(FileFormatHelper.canShowGallery(allowedFileTypes)
      ? [source('galleryFiles', galleryName, ImageAssets.photoThumbnailSVG)]
      : []),
    source('imageAttachments', common.cameraText, ImageAssets.cameraSVG),
    source('videoAttachments', common.videoText, ImageAssets.videoSVG),
    ...(onRecord
      ? [{ name: common.audioText, icon: ImageAssets.micSVG, onPress: () => afterInteractions(onRecord) }]
      : []),
  ];

  const view: ReactNode = (
    <>
      <AttachedFilesSheet
        ref={list}
        files={files[attachmentType]}
        onRemove={(file) => {
          if (files[attachmentType].length === 1) list.current?.close();
          removeFile(attachmentType, file);
        }}
        onAddAnother={() => {
          list.current?.close();
          openFromSheet(attachmentType);
        }}
      />
      <FilePickerView
        ref={picker}
        showMultipleOptions
        hideCamera
        isUploadRestrictionEnabled
        fileType={FileAttachment.AttachmentTypes.FILE}
        allowedFileTypes={allowedFileTypes}
        onFileStatusChange={({ id, error, response }) => {
          if (error || !response?.uri) return;
          if (id === FILES) addFile('attachmentFiles', response);
          if (id === GALLERY) addFile('galleryFiles', response);
        }}
      />
      <AttachmentOptionsModalView
        ref={options}
        options={attachmentOptions}
        isUploadRestrictionEnabled
        allowedFileTypes={allowedFileTypes}
      />
      {camera.view}
    </>
  );
  return { openSources: () => options.current?.openModal(), view };
}
