import { useRef, useState } from 'react';
import { View } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { isSameAddress } from '../../../core/lib/isSameAddress';
import { parseJson } from '../../../core/lib/parseJson';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppBrowserHelper } from '../../../ui/AppBrowserHelper';
import { AppKeyboardAvoidingView } from '../../../ui/AppKeyboardAvoidingView';
import { openLink } from '../../../ui/openLink';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useInsets } from '../../../ui/useInsets';
import { useSidePadding } from '../../../ui/useSidePadding';
import { WebPage, type WebPageHandle } from '../../../ui/WebPage';
import { ActivityUpdateAnalyticsView } from '../../analytics/ActivityUpdateAnalyticsView';
import { ActivityFooter } from '../../frame/ActivityFooter';
import { ActivityHeader, HEADER_HEIGHT } from '../../frame/ActivityHeader';
import { LaunchView } from '../LaunchView';
import { useAbsence } from './useAbsence';
import { type PackageProps, usePackage } from './usePackage';
import { usePackageChannel } from './usePackageChannel';
import { usePackageHeader } from './usePackageHeader';

const FOOTER = 70;

/** Shows packaged content, or a button that opens it in a browser. */
export function PackagePlayer(props: PackageProps) {
  const { details, leaving, isNewActivity } = props;
  const { launchUrl, isScrom, isXAPI } = details;
  const { top, bottom } = useInsets();
  const sidePadding = useSidePadding();
  const page = useRef<WebPageHandle>(null);
  const [{ openInNewTab, openInBrowser }] = useState(() => parseJson(props.metaInformation) ?? {});
  const isOutside = Boolean(openInNewTab || openInBrowser);
  const isNew = isNewActivity && !details.cumulativeTimeSpent;
  // Content other than SCORM may start to play at once, so load it only after the learner has closed the
  // first message.
  const [isWaiting, setIsWaiting] = useState(isNew && !isScrom);
  const [isFullScreen, setIsFullScreen] = useState(false);
  const header = usePackageHeader();

  const channel = usePackageChannel(isOutside, (text) => content.handleMessage(text));
  const content = usePackage(props, {
    isOutside,
    send: (text) => {
      if (isOutside) channel.publish(text);
      else page.current?.postMessage(text, isXAPI ? '*' : undefined);
    },
    onStart: () => isNew && props.infoIconModalRef.current?.open(() => setIsWaiting(false)),
  });

  const leave = () => leaving.leave(props.onBack);
  useAbsence(() => {
    // Content that runs in a browser takes the learner out of the app, so that doesn't count as an absence.
    if (!isOutside) leave();
  });

  const launch = () => {
    leaving.tracker.current?.startBrowserTimer();
    const address = channel.addressOf(launchUrl);
    if (openInBrowser) void openLink(address);
    else void AppBrowserHelper.openUrl(address);
  };
  const staysInside = (url: string) => {
    if (isXAPI || isSameAddress(url, details.convertedPagesInfo[0].pageUrl)) return true;
    void openLink(url);
    return false;
  };

  const showContent = () => {
    if (isOutside) return <LaunchView onLaunch={launch} />;
    // Remove the page as soon as the learner leaves, so that its sound stops.
    if (isWaiting || leaving.isLeaving) return null;
    return (
      <WebPage
        ref={page}
        url={launchUrl}
        pausesWhenCovered
        onMessage={content.handleMessage}
        messageOrigins={isXAPI ? '*' : undefined}
        onScroll={header.onScroll}
        onError={header.bringBack}
        allowNavigation={staysInside}
        injectedJavaScript={PlatformHelper.isiOS() ? 'window.isDoza = true;' : undefined}
        loadingText={CurrentLanguage.Language.loadingMask.activities}
        allowsAutoplay
        allowsFullscreenVideo
        allowsPackages
        bounces={false}
        testID="package-page"
      />
    );
  };

  const { PRIMARYCOLOR, BLACK, COOLGREYTWO } = CurrentTheme.Theme;
  const room = { paddingTop: top + (header.isShown ? HEADER_HEIGHT : 0), paddingBottom: bottom + FOOTER };
  return (
    <View style={styles.player}>
      <View style={[styles.content, isFullScreen ? styles.wholeScreen : room, sidePadding]}>
        <AppKeyboardAvoidingView style={styles.content}>{showContent()}</AppKeyboardAvoidingView>
      </View>
      {isFullScreen ? (
        <AppImage
          fontIcon
          source={ImageAssets.minimizeScreen}
          size={24}
          tintColor={COOLGREYTWO}
          onPress={() => {
            setIsFullScreen(false);
            header.bringBack();
          }}
          containerStyle={[styles.exit, { top: top + 15, end: sidePadding.paddingEnd + 15 }]}
          testID="activity-minimize"
        />
      ) : (
        <ActivityHeader
          activityName={details.activityName}
          show={header.isShown}
          onBack={leave}
          canShowTranslate={Boolean(props.onTranslate)}
          onTranslate={props.onTranslate}
          activeLanguage={props.language}
          canShowFullScreen={!isOutside}
          onMaximize={() => setIsFullScreen(true)}
        />
      )}
      <ActivityFooter
        {...content.footer}
        show={
          !isFullScreen &&
          (props.canAccessNextActivityWithRespectToRigidFlow || props.canShowFooterNavigation)
        }
        shouldEnableCompleteButton={content.canComplete}
        infoIconTintColor={isScrom ? PRIMARYCOLOR : BLACK}
      />
      <ActivityUpdateAnalyticsView canShow={content.isClosing} />
    </View>
  );
}

const styles = AppStyleSheet.create({
  player: { flex: 1, overflow: 'hidden' },
  content: { flex: 1 },
  wholeScreen: { backgroundColor: CurrentTheme.Theme.BLACK },
  exit: { position: 'absolute', width: 44, height: 44 },
});
