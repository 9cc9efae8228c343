import {
  type DimensionValue,
  type StyleProp,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { RouteNames } from '../../shell/RouteNames';
import { cardRow } from '../../ui/lists/cardRow';
import { ScrollView } from '../../ui/lists/ScrollView';
import { SwipePager } from '../../ui/pager/SwipePager';
import { AttachmentRow } from './AttachmentRow';
import { AttachmentTile } from './AttachmentTile';
import type { AttachmentViewParams, ViewedAttachment } from './AttachmentView';
import { downloadWithPermission } from './downloadWithPermission';
import { PriorityAttachment } from './PriorityAttachment';

export interface ListedAttachment extends ViewedAttachment {
  fileUrl: string;
  /** Address of a video's stream. */
  mediaServiceUrl?: string;
  isDownloadable?: boolean;
  convertedPagesInfo?: { pageUrl: string }[] | null;
}

export interface AttachmentListViewProps {
  attachments: ListedAttachment[];
  /** Shows what the files contain, one at a time. Otherwise each file is a row with its name. */
  showOnlyPriority?: boolean;
  /** Shows cards side by side instead of rows. */
  renderAsThumbnail?: boolean;
  /** One of `AttachmentDocument.DocumentAPIURL`; without it the viewer screen is never opened. */
  apiUrl?: string;
  navigation?: { navigate: (name: string, params?: object) => void };
  showDownload?: boolean;
  /** The `kind` that `downloadWithPermission` gets. */
  downloadAPI?: string;
  showDelete?: boolean;
  onAttachmentDeleteSelected?: (attachment: any) => void;
  /** A tap on a row downloads the file. */
  downloadOnItemClick?: boolean;
  /** Called when a download was started from a row. */
  onDownloadAttachment?: () => void;
  /** Called just before a row opens the viewer. */
  isIntendedTouch?: (isIntended: true) => void;
  /** Videos show as an icon. */
  renderAttachmentAsThumbnail?: boolean;
  onAttachmentThumbnailPress?: () => void;
  onLongPress?: () => void;
  downloadIconSize?: number;
  deleteIconSize?: number;
  maxWidth?: DimensionValue;
  textStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

const RATIO = 16 / 9;

/** The files of a post, a comment or an answer, each leading to its viewer. */
export function AttachmentListView(props: AttachmentListViewProps) {
  const { attachments, apiUrl, navigation } = props;
  const { width } = useWindowDimensions();

  const openAt = (index: number) =>
    apiUrl && navigation
      ? () =>
          navigation.navigate(RouteNames.ATTACHMENT_VIEW, {
            attachmentDetails: { attachments, index, apiUrl },
          } satisfies AttachmentViewParams)
      : undefined;
  const openSingle = (attachment: ListedAttachment, type: string) =>
    navigation?.navigate(RouteNames.CHAT_ATTACHMENT_VIEW, {
      messageItem: { type, imageUrl: attachment.mediaServiceUrl || attachment.fileUrl },
      userDetails: { name: '', userId: '' },
    });
  const downloadOf = (attachment: ListedAttachment) =>
    props.showDownload && attachment.isDownloadable
      ? () => downloadWithPermission(attachment, props.downloadAPI)
      : undefined;

  if (props.showOnlyPriority) {
    if (attachments.length === 0) return null;
    const pages = attachments.map((attachment, index) => (
      <PriorityAttachment
        key={index}
        attachment={attachment}
        onOpen={openAt(index)}
        onOpenSingle={(type) => openSingle(attachment, type)}
        onLongPress={props.onLongPress}
        showsVideosAsIcon={props.renderAttachmentAsThumbnail ?? false}
        onVideoIconPress={props.onAttachmentThumbnailPress}
        onDownload={downloadOf(attachment)}
      />
    ));
    const playsVideos =
      Boolean(apiUrl) &&
      !props.renderAttachmentAsThumbnail &&
      attachments.some(({ fileExtension }) => FileProcessing.isVideoFile(fileExtension ?? ''));
    return (
      <View style={[{ width, height: width / RATIO - 10 }, props.containerStyle]}>
        {pages.length === 1 ? (
          pages
        ) : (
          // A video that was begun would lose its place if its page were unmounted.
          <SwipePager showsButtons showsPagination={false} loadMinimal={!playsVideos}>
            {pages}
          </SwipePager>
        )}
      </View>
    );
  }

  return (
    <View style={[styles.container, props.containerStyle]}>
      <ScrollView
        horizontal={props.renderAsThumbnail}
        {...(props.renderAsThumbnail && cardRow)}
        showsVerticalScrollIndicator={false}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={props.renderAsThumbnail ? styles.tiles : styles.rows}
      >
        {attachments.map((attachment, index) => {
          const open = openAt(index);
          const download = downloadOf(attachment);
          const onDelete = props.showDelete
            ? () => props.onAttachmentDeleteSelected?.(attachment)
            : undefined;
          if (props.renderAsThumbnail) {
            return (
              <AttachmentTile
                key={index}
                attachment={attachment}
                onPress={open}
                onDownload={download}
                onDelete={onDelete}
              />
            );
          }
          const downloadAndTell =
            download &&
            (() => {
              download();
              props.onDownloadAttachment?.();
            });
          const openAndTell =
            open &&
            (() => {
              props.isIntendedTouch?.(true);
              open();
            });
          return (
            <AttachmentRow
              key={index}
              attachment={attachment}
              onPress={apiUrl && props.downloadOnItemClick ? downloadAndTell : openAndTell}
              onDownload={downloadAndTell}
              onDelete={onDelete}
              downloadIconSize={props.downloadIconSize}
              deleteIconSize={props.deleteIconSize}
              maxWidth={props.maxWidth}
              textStyle={props.textStyle}
            />
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = AppStyleSheet.create({
  container: { flex: 1, width: '100%' },
  rows: { gap: 6 },
  tiles: { gap: 10 },
});
