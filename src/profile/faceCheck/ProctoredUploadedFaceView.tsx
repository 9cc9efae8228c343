import { type Ref, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { PhotoView } from '../../media/viewers/PhotoView';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { MediaFailure } from '../../ui/MediaFailure';
import { CachedImage } from '../../ui/pictures/CachedImage';

interface ProctoredUploadedFaceViewProps {
  forwardedRef: Ref<ModalBoxHandle>;
  url?: string;
}

function Photo({ url }: { url: string }) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const { activity, fileUpload } = CurrentLanguage.Language;
  if (state === 'failed') {
    return (
      <MediaFailure
        text={fileUpload.unableToLoadImage}
        onRetry={() => setState('loading')}
        color={CurrentTheme.Theme.TEXTCOLOR}
      />
    );
  }
  return (
    <>
      {state === 'loading' && (
        <CachedImage source={ImageAssets.pictureFrame} resizeMode="contain" style={styles.frame} />
      )}
      <PhotoView
        uri={url}
        maximumZoomScale={3}
        onLoadEnd={() => setState((now) => (now === 'failed' ? now : 'shown'))}
        onError={() => setState('failed')}
        accessibilityLabel={activity.quiz.faceCapture.viewImage}
      />
    </>
  );
}

/** Shows the photo that the learner has sent, in full size. */
export function ProctoredUploadedFaceView({ forwardedRef, url }: ProctoredUploadedFaceViewProps) {
  const { width, height } = useWindowDimensions();
  const side = Math.min(width, height);
  return (
    <AppModalBox
      ref={forwardedRef}
      swipeToClose
      backButtonClose
      backdropPressToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      style={{ width: side, height: side, borderRadius: 0 }}
    >
      {url ? <Photo key={url} url={url} /> : null}
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  frame: { ...StyleSheet.absoluteFill },
});
