import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AttachmentAudio } from './players/AttachmentAudio';
import { AttachmentVideo } from './players/AttachmentVideo';
import { YoutubePlayerView } from './players/YoutubePlayerView';
import { AttachmentDocument } from './viewers/AttachmentDocument';
import { AttachmentListView } from './viewers/AttachmentListView';
import { AttachmentPages } from './viewers/AttachmentPages';

const apiUrl = AttachmentDocument.DocumentAPIURL.BUZZ;

/** Every viewer with a sample file of the local back end. Needs a signed-in user. */
export function ViewerSamples() {
  return (
    <>
      <View testID="sample-document" style={styles.document}>
        <AttachmentDocument attachment={{ attachmentId: 7001, fileExtension: 'pdf' }} apiUrl={apiUrl} />
      </View>
      <View style={styles.tiles}>
        <AttachmentPages apiUrl={apiUrl} attachmentId={7001}>
          {(convertedPagesInfo) => (
            <AttachmentListView
              renderAsThumbnail
              showDownload
              showDelete
              attachments={[
                { attachmentId: 7001, fileUrl: 'Handbook.pdf', fileExtension: 'pdf', convertedPagesInfo },
                { attachmentId: 7005, fileUrl: 'melody.mp3', fileExtension: 'mp3', isDownloadable: true },
              ]}
            />
          )}
        </AttachmentPages>
      </View>
      <View style={styles.video}>
        <AttachmentVideo
          attachment={{ attachmentId: 7004 }}
          attachmentUrl=""
          apiUrl={apiUrl}
          enableOnPressThumbnail={false}
        />
      </View>
      <View style={styles.sound}>
        <AttachmentAudio
          attachment={{ attachmentId: 7005, fileUrl: 'melody.mp3' }}
          apiUrl={apiUrl}
          enableOnPressThumbnail={false}
        />
      </View>
      <YoutubePlayerView videoId="turbine" playVideo={false} />
      <View style={styles.notice}>
        <YoutubePlayerView videoId="turbine" isAccessRestricted />
      </View>
    </>
  );
}

const ground = { overflow: 'hidden', backgroundColor: CurrentTheme.Theme.BLACK } as const;

const styles = AppStyleSheet.create({
  document: { ...ground, height: 320 },
  tiles: { height: 130 },
  video: { ...ground, height: 240 },
  sound: { ...ground, height: 110 },
  notice: { height: 220 },
});
