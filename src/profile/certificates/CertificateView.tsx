import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { PhotoView } from '../../media/viewers/PhotoView';
import { deviceInfo } from '../../platform/device';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { readingColumn } from '../../ui/columns';
import { InfoAlert } from '../../ui/dialogs/InfoAlert';
import { LoadingMask } from '../../ui/LoadingMask';
import { MediaFailure } from '../../ui/MediaFailure';
import { openLink } from '../../ui/openLink';
import { AppImage } from '../../ui/pictures/AppImage';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { Touchable } from '../../ui/Touchable';
import { getLinkedinAddCertificationUrl } from './getLinkedinAddCertificationUrl';

const MARGIN = 10;
/** The picture's share of the window's height, at most */
const MOST_OF_WINDOW = 0.6;

/** One certificate in full size, with buttons for its PDF and for the learner's LinkedIn profile. */
export function CertificateView({ route }: ScreenProps<'MY_CERTIFICATE_VIEW'>) {
  const { certificate } = route.params!;
  const [picture, setPicture] = useState<'loading' | 'shown' | 'failed'>('loading');
  const [ratio, setRatio] = useState(0);
  const window = useWindowDimensions();
  const { common, fileUpload, module, share } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  // LinkedIn's Android app doesn't accept certificates from other apps.
  const canShare = deviceInfo.isBrowser || PlatformHelper.isiOS();
  const shareColor = canShare ? Theme.PRIMARYCOLOR : Theme.LIGHTGREY3;
  return (
    <View style={styles.page}>
      <StatusBarConfiguration androidBgColor={Theme.PRIMARYCOLOR} barStyle={BarStyle.LIGHT} />
      <View
        style={[
          styles.picture,
          // The buttons follow right below the picture, however high it is.
          picture === 'shown' &&
            ratio > 0 && {
              flexGrow: 0,
              // On phones, `flex` doesn't let a view shrink: in a low window, the last button would leave the page.
              flexShrink: 1,
              flexBasis: Math.min((window.width - 2 * MARGIN) * ratio, window.height * MOST_OF_WINDOW),
            },
        ]}
      >
        {picture === 'failed' ? (
          <MediaFailure
            text={fileUpload.unableToLoadImage}
            onRetry={() => setPicture('loading')}
            color={Theme.TEXTCOLOR}
          />
        ) : (
          <PhotoView
            uri={certificate.certificateImageUrl}
            maximumZoomScale={4}
            onSize={({ width, height }) => setRatio(height / width)}
            onLoadEnd={() => setPicture('shown')}
            onError={() => setPicture('failed')}
            accessibilityLabel={certificate.courseAccreditationName}
          />
        )}
        {picture === 'loading' && (
          <View style={styles.loading}>
            <LoadingMask text={common.fetchingView.loadingInProgress} />
          </View>
        )}
      </View>
      <View style={styles.sharing}>
        {picture === 'shown' && (
          <Touchable
            disabled={!canShare}
            onPress={() => void openLink(getLinkedinAddCertificationUrl(certificate))}
            style={[styles.share, { borderColor: canShare ? Theme.PRIMARYCOLOR : Theme.LIGHTGREY2 }]}
            testID="certificate-linkedin"
          >
            <AppImage fontIcon renderOnlyIcon source={ImageAssets.share} size={14} tintColor={shareColor} />
            <AppText type={TextType.SSEMIBOLD} style={{ color: shareColor }}>
              {share.shareOnLinkedIn}
            </AppText>
          </Touchable>
        )}
        {!canShare && (
          <InfoAlert infoShort={module.certificateSharingDisabledInfo} containerStyle={styles.notice} />
        )}
      </View>
      <BottomBar isBare isLast style={styles.foot}>
        <AppButton
          buttonNeutral
          title={module.downloadCertificateText}
          disabled={!certificate.certificatePDFUrl}
          onPress={() => void openLink(certificate.certificatePDFUrl!)}
          containerStyle={styles.download}
          testID="certificate-pdf"
        />
      </BottomBar>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, gap: 12, backgroundColor: Theme.WHITE },
  sharing: { ...readingColumn, gap: 12 },
  foot: { ...readingColumn, marginTop: 'auto' },
  notice: { marginHorizontal: MARGIN },
  picture: { flex: 1, margin: MARGIN, overflow: 'hidden' },
  loading: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  share: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 8,
    minHeight: 40,
    marginEnd: 16,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 20,
  },
  download: { height: 47, borderRadius: 0, backgroundColor: Theme.PRIMARYCOLOR },
});
