import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LoadingMask } from '../../ui/LoadingMask';
import { SwipePager } from '../../ui/pager/SwipePager';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useBackPress } from '../../ui/useBackPress';
import { useBarRoom } from '../../ui/useBarRoom';
import { AttachmentAudio } from '../players/AttachmentAudio';
import { AttachmentVideo } from '../players/AttachmentVideo';
import { AttachmentDocument } from './AttachmentDocument';
import { AttachmentUnPreviewable } from './AttachmentUnPreviewable';

/** A file to show. Each screen that opens the viewer fills in the addresses that it knows. */
export interface ViewedAttachment {
  attachmentId?: number | string;
  fileExtension?: string;
  fileName?: string;
  fileUrl?: string;
  uri?: string;
  consumableUrl?: string;
}

export interface AttachmentViewParams {
  attachmentDetails: {
    attachments: ViewedAttachment[];
    /** Position of the file that is shown first. */
    index?: number;
    /** One of `AttachmentDocument.DocumentAPIURL`. */
    apiUrl?: string;
    isLocalFile?: boolean;
  };
  /** Called after the user has left the screen. */
  onGoBack?: () => void;
}

interface AttachmentViewProps {
  navigation: { goBack: () => void; setParams: (params: object) => void };
  route: { params: AttachmentViewParams };
}

const extensionOf = ({ fileExtension, fileName }: ViewedAttachment) =>
  fileExtension || (fileName ? SimpleFileHelper.getFileExtensionFromFileUrl(fileName) : '');

/** Shows a list of files in full screen, one on each page. */
export function AttachmentView({ navigation, route }: AttachmentViewProps) {
  const { attachmentDetails, onGoBack } = route.params;
  const { attachments, index = 0, apiUrl = '', isLocalFile = false } = attachmentDetails;
  const [currentPage, setCurrentPage] = useState(index);

  const hasTold = useRef(false);
  const notifyOnce = () => {
    if (!hasTold.current) onGoBack?.();
    hasTold.current = true;
  };
  const onBackPress = () => {
    navigation.goBack();
    notifyOnce();
    return true;
  };
  useBackPress(onBackPress);
  const handleBack = useEffectEvent(onBackPress);
  useEffect(() => {
    navigation.setParams({ handleBack: () => handleBack() });
  }, [navigation]);
  // An iPhone's swipe back calls no handler: it only closes the screen.
  const end = useEffectEvent(notifyOnce);
  useEffect(() => () => end(), []);

  const showAttachment = (attachment: ViewedAttachment, page: number) => {
    const extension = extensionOf(attachment);
    const key = attachment.attachmentId;
    if (FileProcessing.isVideoFile(extension)) {
      return (
        <AttachmentVideo
          key={key}
          attachment={attachment}
          attachmentUrl={attachment.fileUrl || attachment.uri || ''}
          rate={page === currentPage ? 1 : 0}
          exposeControls
          enableOnPressThumbnail={false}
          apiUrl={apiUrl}
        />
      );
    }
    if (FileProcessing.isAudioFile(extension)) {
      return (
        <AttachmentAudio
          key={key}
          attachment={attachment}
          isFocused={page === currentPage}
          enableOnPressThumbnail={false}
          apiUrl={apiUrl}
          isLocalFile={isLocalFile}
          audioContainerStyle={styles.audio}
        />
      );
    }
    if (FileProcessing.isImageFile(extension) || FileProcessing.isDocumentFile(extension)) {
      return <AttachmentDocument key={key} attachment={attachment} apiUrl={apiUrl} />;
    }
    return <AttachmentUnPreviewable fileExtension={extension} />;
  };

  const { ACCENTCOLOR, WHITE } = CurrentTheme.Theme;
  return (
    <View style={styles.screen}>
      <StatusBarConfiguration hide />
      <SwipePager
        loop={false}
        takesFocus
        loadMinimal
        loadMinimalSize={1}
        loadMinimalLoader={
          <LoadingMask
            text={CurrentLanguage.Language.common.fetchingView.loadingInProgress}
            textStyle={styles.loadingText}
            style={styles.clear}
          />
        }
        showsPagination
        dotColor={ACCENTCOLOR}
        activeDotColor={WHITE}
        dotsBottom={25 + useBarRoom()}
        index={index}
        onIndexChanged={setCurrentPage}
      >
        {attachments.map((attachment, page) => (
          <View key={page} style={styles.page}>
            {showAttachment(attachment, page)}
          </View>
        ))}
      </SwipePager>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BLACK },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.BLACK },
  audio: { width: 100, height: 100, borderWidth: 0, alignSelf: 'center' },
  clear: { backgroundColor: 'transparent' },
  loadingText: { color: Theme.WHITE },
});
