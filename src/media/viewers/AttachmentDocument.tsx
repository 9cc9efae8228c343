import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { readableOn } from '../../core/theme/readableOn';
import { deviceInfo } from '../../platform/device';
import { HEADER_HEIGHT } from '../../shell/navigation/headers/commonHeader';
import { AppText } from '../../ui/AppText';
import { MediaFailure } from '../../ui/MediaFailure';
import { SwipePager } from '../../ui/pager/SwipePager';
import { useBarRoom } from '../../ui/useBarRoom';
import { useInsets } from '../../ui/useInsets';
import { AttachmentImage } from './AttachmentImage';
import { AttachmentPages } from './AttachmentPages';
import { PdfView } from './PdfView';
import { PlainFile } from './PlainFile';
import type { AttachmentPage } from './requests';

/** Where the server lists the pages of an attachment. */
const DocumentAPIURL = {
  BUZZ: 'api/buzz/getBuzzPostAttachmentPages/',
  ASSIGNMENT: 'api/assignment/getAttachmentPages/',
} as const;

interface AttachmentDocumentProps {
  attachment: {
    attachmentId?: number | string;
    fileExtension?: string;
    /** An address that can be shown without asking the server for pages. */
    consumableUrl?: string;
    fileUrl?: string;
    uri?: string;
  };
  /** One of `DocumentAPIURL`, or empty. */
  apiUrl: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** Shows pages as plain pictures, without zoom and page number. */
  renderThumbnail?: boolean;
  onPressThumbnail?: () => void;
}

const PageCounter = ({ index, total }: { index: number; total: number }) => (
  <View style={[styles.counter, { bottom: 10 + useBarRoom() }]}>
    <AppText style={styles.current}>
      {fillTerms(CurrentLanguage.Language.fileUpload.pageOf, { page: index + 1 })}
      <AppText trimSpaces={false} style={styles.total}>{` ${total}`}</AppText>
    </AppText>
  </View>
);

interface FileWithoutPagesProps {
  url: string;
  extension: string;
  attachmentId?: number | string;
}

function FileWithoutPages({ url, extension, attachmentId }: FileWithoutPagesProps) {
  const { top } = useInsets();
  // Android can't show a PDF: there, it is a file like any other.
  if (extension.toLowerCase() !== 'pdf' || PlatformHelper.isAndroidApp()) {
    return <PlainFile url={url} extension={extension} attachmentId={attachmentId} />;
  }
  // Begin below the screen's back arrow: it is white, as most pages are.
  return (
    <View style={[styles.pdf, { marginTop: top + HEADER_HEIGHT }, deviceInfo.isBrowser && styles.aboveDots]}>
      <PdfView url={url} />
    </View>
  );
}

/** A document or a picture, page by page. */
export function AttachmentDocument({ attachment, apiUrl, ...props }: AttachmentDocumentProps) {
  const { attachmentId } = attachment;
  const consumableUrl = attachment.consumableUrl ?? '';
  const fileExtension = attachment.fileExtension ?? '';

  const showPages = (pages: AttachmentPage[]) => (
    <SwipePager
      horizontal={false}
      loop={false}
      takesFocus={!props.renderThumbnail}
      bounces={false}
      loadMinimal
      loadMinimalSize={2}
      style={props.containerStyle}
      showsPagination={!props.renderThumbnail}
      renderPagination={(index, total) => <PageCounter index={index} total={total} />}
    >
      {pages.map((page, index) => (
        <AttachmentImage
          key={index}
          isDoc
          attachment={page}
          fileExtension={fileExtension}
          renderThumbnail={props.renderThumbnail}
          onPressThumbnail={props.onPressThumbnail}
          wheelZooms={pages.length === 1}
          textColor={CurrentTheme.Theme.WHITE}
        />
      ))}
    </SwipePager>
  );

  const isDocument = FileProcessing.isDocumentFile(fileExtension);
  if (/^https?:\/\//.test(consumableUrl) && !isDocument) {
    return showPages([{ pageUrl: consumableUrl }]);
  }
  if (apiUrl) {
    return (
      <AttachmentPages apiUrl={apiUrl} attachmentId={attachmentId ?? ''}>
        {(pages) => {
          // A file that the server can't convert, such as one with a password, is its own only page.
          const extension = SimpleFileHelper.getFileExtensionFromFileUrl(pages[0].pageUrl);
          const isFile = pages.length === 1 && FileProcessing.isDocumentFile(extension);
          if (!isFile) return showPages(pages);
          return (
            <FileWithoutPages url={pages[0].pageUrl} extension={extension} attachmentId={attachmentId} />
          );
        }}
      </AttachmentPages>
    );
  }
  const url = consumableUrl || attachment.fileUrl || attachment.uri;
  if (!url) return <MediaFailure text={CurrentLanguage.Language.common.emptyView.sorryWeAreLost} />;
  if (!isDocument) return showPages([{ pageUrl: url }]);
  return <FileWithoutPages url={url} extension={fileExtension} attachmentId={attachmentId} />;
}

AttachmentDocument.DocumentAPIURL = DocumentAPIURL;

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  pdf: { flex: 1, alignSelf: 'stretch' },
  // A browser's PDF viewer takes every drag: leave room below it to swipe to the next file.
  aboveDots: { marginBottom: 50 },
  counter: {
    position: 'absolute',
    end: 10,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 14,
    backgroundColor: Theme.BLACK80,
    pointerEvents: 'none',
  },
  current: { color: Theme.WHITE },
  total: { color: readableOn(Theme.BLACK, Theme.PRIMARYCOLOR) },
});
