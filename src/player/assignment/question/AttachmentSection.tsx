import { View } from 'react-native';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { FileAttachment } from '../../../media/FileAttachment';
import { AttachmentDocument } from '../../../media/viewers/AttachmentDocument';
import { AttachmentListView } from '../../../media/viewers/AttachmentListView';
import { AppText, TextType } from '../../../ui/AppText';

interface AttachmentSectionProps {
  heading?: string;
  attachments: FileAttachment[];
  navigation: Navigation;
  canDownload?: boolean;
  /** Without it, files can't be deleted. */
  onDelete?: (attachment: FileAttachment) => void;
}

/** Files of an assignment below a heading; nothing if there are none. */
export function AttachmentSection(props: AttachmentSectionProps) {
  const { heading, attachments, canDownload = true, onDelete } = props;
  if (attachments.length === 0) return null;
  return (
    <View style={styles.section}>
      {heading && (
        <AppText type={TextType.SSEMIBOLD} style={styles.heading}>
          {heading}
        </AppText>
      )}
      <AttachmentListView
        attachments={attachments}
        apiUrl={AttachmentDocument.DocumentAPIURL.ASSIGNMENT}
        navigation={props.navigation}
        showDownload={canDownload}
        showDelete={Boolean(onDelete)}
        onAttachmentDeleteSelected={onDelete}
        downloadIconSize={18}
        deleteIconSize={16}
        maxWidth="90%"
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  section: { gap: 8 },
  heading: { color: CurrentTheme.Theme.TEXTCOLORTWO },
});
