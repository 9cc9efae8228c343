import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AdaptiveVideo } from '../../media/players/AdaptiveVideo';
import { AttachmentAudio } from '../../media/players/AttachmentAudio';
import { PhotoView } from '../../media/viewers/PhotoView';
import type { ScreenProps } from '../../shell/registry';
import { ColorBelowPage, usePageInsets } from '../../ui/bottomPadding';
import { LoadingMask } from '../../ui/LoadingMask';
import { MediaFailure } from '../../ui/MediaFailure';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { SwipePager } from '../../ui/pager/SwipePager';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useBackPress } from '../../ui/useBackPress';

interface PictureProps {
  url: string;
  onTap: () => void;
}

function Picture({ url, onTap }: PictureProps) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>(url ? 'loading' : 'failed');
  const [attempt, setAttempt] = useState(0);
  const retry = () => {
    setState('loading');
    setAttempt(attempt + 1);
  };
  if (state === 'failed') {
    const { fileUpload } = CurrentLanguage.Language;
    return <MediaFailure text={fileUpload.unableToLoadImage} onRetry={url ? retry : undefined} />;
  }
  return (
    <>
      {state === 'loading' && (
        <View style={styles.waiting}>
          <CachedImage source={ImageAssets.pictureFrame} resizeMode="contain" style={styles.frame} />
          <LoadingMask color={CurrentTheme.Theme.WHITE} style={styles.mask} />
        </View>
      )}
      <PhotoView
        key={attempt}
        uri={url}
        maximumZoomScale={3}
        onTap={onTap}
        onOuterTap={onTap}
        onLoadEnd={() => setState((before) => (before === 'failed' ? before : 'shown'))}
        onError={() => setState('failed')}
      />
    </>
  );
}

/** One picture, video or sound in full screen. */
export function ChatAttachmentView({ navigation, route }: ScreenProps<'CHAT_ATTACHMENT_VIEW'>) {
  const { type, imageUrl = '', ...item } = route.params?.messageItem ?? { type: '' };
  const isHidden = route.params?.hideHeader === true;
  const [turns, setTurns] = useState(0);

  const toggleHeader = () => navigation.setParams({ hideHeader: !isHidden });
  const updateViewForLandscape = useEffectEvent(() => {
    setTurns(turns + 1);
    toggleHeader();
  });
  useEffect(() => {
    const follow = () => updateViewForLandscape();
    OrientationHelper.addOrientationListener(follow);
    return () => OrientationHelper.removeOrientationListener(follow);
  }, []);
  useBackPress(() => {
    navigation.goBack();
    return true;
  });

  const renderChatAttachment = () => {
    switch (type) {
      case 'image':
        return <Picture key={turns} url={imageUrl} onTap={toggleHeader} />;
      case 'video':
        return <AdaptiveVideo videoUrl={imageUrl} autoPlay enableOnPressThumbnail={false} />;
      case 'audio':
        return (
          <AttachmentAudio
            attachment={{ ...item, fileUrl: imageUrl }}
            isLocalFile={!/^https?:/i.test(imageUrl)}
            enableAutoPlay
            isFocused
            enableOnPressThumbnail={false}
            containerStyle={styles.sound}
          />
        );
      default:
        return null;
    }
  };
  const insets = usePageInsets();
  const { ACCENTCOLOR, BLACK, WHITE } = CurrentTheme.Theme;
  return (
    <View style={styles.screen}>
      <StatusBarConfiguration barStyle={BarStyle.LIGHT} androidBgColor={BLACK} hide={isHidden} />
      <View style={[styles.page, { paddingBottom: insets.bottom }]}>
        <SwipePager
          takesFocus
          loadMinimal
          loadMinimalSize={3}
          loadMinimalLoader={
            <LoadingMask
              text={CurrentLanguage.Language.chat.fetchingView.loadingAttachment}
              style={styles.mask}
            />
          }
          dotColor={WHITE}
          activeDotColor={ACCENTCOLOR}
        >
          <View style={styles.page}>{renderChatAttachment()}</View>
        </SwipePager>
      </View>
      <ColorBelowPage color={BLACK} />
    </View>
  );
}

const filling = { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 } as const;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BLACK },
  page: { flex: 1, justifyContent: 'center' },
  waiting: { ...filling, alignItems: 'center', justifyContent: 'center' },
  frame: { width: '60%', height: '60%', opacity: 0.4 },
  mask: { ...filling, backgroundColor: 'transparent' },
  sound: { justifyContent: 'flex-start', marginTop: 60 },
});
