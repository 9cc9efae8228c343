import { useRef, useState } from 'react';
import { View } from 'react-native';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppButton } from '../ui/AppButton';
import { AppModalBox, type ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import type { GallerySection } from '../ui/gallery/GallerySection';
import { BarCodeFrame } from './camera/BarCodeFrame';
import { BarCodeScanner } from './camera/BarCodeScanner';
import { AttachmentModal, type AttachmentModalHandle } from './pickers/AttachmentModal';
import { AttachmentPickerSheet, type AttachmentPickerSheetHandle } from './pickers/AttachmentPickerSheet';
import { type FilePickerHandle, FilePickerView, type FileStatus } from './pickers/FilePickerView';
import { FileUploaderView } from './uploads/FileUploaderView';
import { ResumableFileUploadedView } from './uploads/ResumableFileUploadedView';
import { UploadProgress } from './uploads/UploadProgress';
import { ViewerSamples } from './ViewerSamples';

const tell = ({ id, error, response }: FileStatus) =>
  showSnackbar({ text: `${id}: ${error ? 'nothing picked' : `${response.fileName} (${response.type})`}` });

function FileControls() {
  const picker = useRef<FilePickerHandle>(null);
  const limited = useRef<FilePickerHandle>(null);
  const sheet = useRef<AttachmentPickerSheetHandle>(null);
  const modal = useRef<AttachmentModalHandle>(null);
  const scanner = useRef<ModalBoxHandle>(null);
  const converter = useRef<ModalBoxHandle>(null);
  const [code, setCode] = useState('Scan a code');
  const read = (text: string) => {
    scanner.current?.close();
    setCode(text);
  };
  const actions = {
    'Choose a file': () => picker.current?.openPicker(),
    'Choose a PDF or a picture': () => limited.current?.openPicker(),
    'Record a sound': () => picker.current?.openAudioRecordingModal(),
    'Pick and upload': () => sheet.current?.openAttachmentOptions(22),
    'Attach to a post': () => modal.current?.open(),
    'Make pages of a document': () => converter.current?.open(),
    [code]: () => scanner.current?.open(),
  };
  return (
    <>
      {Object.entries(actions).map(([title, act]) => (
        <AppButton key={title} buttonNeutral title={title} onPress={act} />
      ))}
      <FilePickerView
        ref={picker}
        showMultipleOptions
        hideAudio={false}
        hideVideo={false}
        onFileStatusChange={tell}
      />
      <FilePickerView
        ref={limited}
        showMultipleOptions
        isUploadRestrictionEnabled
        allowedFileTypes={['pdf', 'png', 'jpg']}
        onFileStatusChange={tell}
      />
      <AttachmentPickerSheet
        ref={sheet}
        onUploadComplete={({ fileName }) => showSnackbar({ text: `Uploaded: ${fileName}` })}
      />
      <AttachmentModal
        ref={modal}
        showMultipleOptions
        onProcessComplete={({ fileName }) => showSnackbar({ text: `Attached: ${fileName}` })}
        onProcessAborted={() => showSnackbar({ text: 'Not attached' })}
      />
      <AppModalBox
        ref={scanner}
        backButtonClose
        backdropColor={CurrentTheme.Theme.BLACK}
        style={{ width: '100%', height: '100%', borderRadius: 0 }}
      >
        <BarCodeScanner
          enableGalleryTag
          onBarCodeRead={read}
          onBarCodeClose={() => scanner.current?.close()}
          galleryOnPress={() => {
            scanner.current?.close();
            setTimeout(() => picker.current?.openPhotosAndVideos(), 500);
          }}
        />
      </AppModalBox>
      <AppModalBox
        ref={converter}
        backButtonClose
        position="bottom"
        backdropColor={CurrentTheme.Theme.BLACK}
        style={{ width: '100%', height: 200, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR }}
      >
        <FileUploaderView
          onProcessComplete={({ processedFileConfig }) => {
            converter.current?.close();
            showSnackbar({
              text: processedFileConfig ? `Pages of ${processedFileConfig.fileName}` : 'No file',
            });
          }}
          onProcessAborted={() => converter.current?.close()}
        />
      </AppModalBox>
      <UploadProgress
        fileName="Safety_at_the_turbine.mp4"
        extension="mp4"
        progress={0.4}
        note="4 MB / 10 MB"
      />
      <ResumableFileUploadedView
        fileResponse={{ uri: '/none', fileName: 'Report.pdf', type: 'application/pdf' }}
      />
      <View style={{ height: 340 }}>
        <BarCodeFrame />
      </View>
      <ViewerSamples />
    </>
  );
}

export const fileControls: GallerySection = { title: 'Files, viewers and the camera', Content: FileControls };
