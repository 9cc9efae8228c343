import { type ComponentProps, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { FileAttachment } from '../../../media/FileAttachment';
import {
  type AttachmentOptionsHandle,
  AttachmentOptionsModalView,
} from '../../../media/pickers/AttachmentOptionsModalView';
import { type FilePickerHandle, FilePickerView } from '../../../media/pickers/FilePickerView';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { CommonHelper } from '../../../ui/CommonHelper';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BottomConfirmationModal } from '../../../ui/dialogs/BottomConfirmationModal';
import { LoadingMask } from '../../../ui/LoadingMask';
import { cardRow } from '../../../ui/lists/cardRow';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { AppAnimatedImage } from '../../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { ClassroomBatchProofPreview } from './ClassroomBatchProofPreview';
import type { useProofs } from './useProofs';

interface ControlProps extends Pick<ComponentProps<typeof Touchable>, 'onPress' | 'testID'> {
  icon?: string;
  label: string;
}

const Control = ({ icon, label, ...press }: ControlProps) => (
  <Touchable {...press} style={styles.control}>
    {icon && (
      <AppImage fontIcon renderOnlyIcon source={icon} size={12} tintColor={CurrentTheme.Theme.ALERT} />
    )}
    <AppText type={TextType.XSMEDIUM} numberOfLines={1} style={icon ? styles.remove : styles.again}>
      {label}
    </AppText>
  </Touchable>
);

interface PictureProps {
  uri: string;
  onPress?: () => void;
}

const Picture = ({ uri, onPress }: PictureProps) => (
  <AppAnimatedImage
    uri={uri}
    thumbnail={ImageAssets.placeholderImage}
    pictureStyles={styles.picture}
    disabled={!onPress}
    onPress={onPress}
    accessibilityLabel={CurrentLanguage.Language.classroom.proofPhoto}
  />
);

/** The photos that prove that a batch took place. They can be added, viewed and removed. */
export function ProofAttachmentComponent(props: ReturnType<typeof useProofs>) {
  const { proofs, unsent, sendAgain, forgetUnsent, takePhoto, remove } = props;
  const sources = useRef<AttachmentOptionsHandle>(null);
  const picker = useRef<FilePickerHandle>(null);
  const confirmation = useRef<ModalBoxHandle>(null);
  const preview = useRef<ModalBoxHandle>(null);
  const [chosenId, setChosenId] = useState<number | null>(null);
  const [previewUrl, setPreviewUrl] = useState('');
  const { classroom, common, fileUpload, module } = CurrentLanguage.Language;

  const view = (url: string) => {
    setPreviewUrl(url);
    preview.current?.open();
  };
  const askToRemove = (attachmentId: number) => {
    setChosenId(attachmentId);
    confirmation.current?.open();
  };
  // The system can't open the camera or a picker while the sheet is still closing.
  const soon = (open: () => void) => () => void CommonHelper.toggleModalWithTimeout(open);

  const list = () => (
    <View style={styles.proofs}>
      {proofs.length + unsent.length > 0 && (
        <ScrollView horizontal {...cardRow} contentContainerStyle={styles.row}>
          {proofs.map(({ attachmentId, fileUrl }) => (
            <View key={attachmentId} style={styles.tile}>
              <Picture uri={fileUrl} onPress={() => view(fileUrl)} />
              <Control
                icon={ImageAssets.delete}
                label={common.deleteText}
                onPress={() => askToRemove(attachmentId)}
                testID={`delete-proof-${attachmentId}`}
              />
            </View>
          ))}
          {unsent.map((photo) => (
            <View key={photo.uri} style={styles.tile}>
              <View style={styles.unsent}>
                <Picture uri={photo.uri} />
              </View>
              <Control
                label={common.tryAgainText}
                onPress={() => sendAgain(photo)}
                testID="send-proof-again"
              />
              <AppImage
                fontIcon
                source={ImageAssets.cancelSVG}
                size={10}
                tintColor={CurrentTheme.Theme.TEXTCOLOR}
                onPress={() => forgetUnsent(photo)}
                containerStyle={styles.forget}
              />
            </View>
          ))}
        </ScrollView>
      )}
      <AppButton
        buttonNeutral
        fontIcon
        image={ImageAssets.addCamera}
        size={20}
        tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
        textType={TextType.SSEMIBOLD}
        title={classroom.addProof}
        onPress={() => sources.current?.openModal()}
        containerStyle={styles.add}
        textStyle={styles.addText}
        touchableStyle={styles.addArea}
      />
    </View>
  );
  return (
    <>
      <DataFetchAndDisplayPattern
        loadingState={props.loadingState}
        retry={props.retry}
        showFetchingMessage={() => <LoadingMask text={classroom.fetchingProofs} style={styles.loading} />}
        showEmptyData={list}
        showData={list}
      />
      <AttachmentOptionsModalView
        ref={sources}
        options={[
          {
            name: PlatformHelper.isiOS() ? fileUpload.photos : fileUpload.gallery,
            icon: ImageAssets.photoThumbnailSVG,
            onPress: soon(() => picker.current?.openPhotosAndVideos()),
          },
          {
            name: common.cameraText,
            icon: ImageAssets.cameraSVG,
            onPress: soon(() => picker.current?.openCamera()),
          },
        ]}
      />
      <FilePickerView
        ref={picker}
        showMultipleOptions
        fileType={FileAttachment.AttachmentTypes.IMAGE}
        photosAndVideosConfig={{ title: CurrentLanguage.Language.classroom.selectPhoto, mediaType: 'photo' }}
        onFileStatusChange={takePhoto}
      />
      <BottomConfirmationModal
        forwardedRef={confirmation}
        title={common.alert.deleteConfirmationText}
        message={fileUpload.deleteFileAlertMessage}
        cancelButtonText={module.cancelText}
        submitButtonText={common.deleteText}
        onCancel={() => confirmation.current?.close()}
        onSubmit={() => {
          confirmation.current?.close();
          if (chosenId !== null) remove(chosenId);
        }}
      />
      <ClassroomBatchProofPreview
        modalRef={preview}
        imageUrl={previewUrl}
        onClose={() => preview.current?.close()}
      />
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  loading: { flex: 0, padding: 24, backgroundColor: Theme.TRANSPARENT },
  proofs: { gap: 12 },
  row: { gap: 12 },
  tile: { width: 100 },
  picture: { width: 100, height: 85, borderRadius: 8 },
  unsent: { opacity: 0.5 },
  control: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, minHeight: 35 },
  remove: { color: Theme.ALERT },
  again: { color: Theme.PRIMARYCOLOR },
  forget: {
    position: 'absolute',
    top: 4,
    end: 4,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
  },
  addArea: { alignSelf: 'flex-start' },
  add: {
    height: 40,
    paddingVertical: 0,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Theme.PRIMARYCOLOR,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  addText: { color: Theme.PRIMARYCOLOR },
});
