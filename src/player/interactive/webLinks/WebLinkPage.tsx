import { useRef, useState } from 'react';
import { View } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { originOf } from '../../../core/session/trustedOrigins';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppKeyboardAvoidingView } from '../../../ui/AppKeyboardAvoidingView';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { openLink } from '../../../ui/openLink';
import { useInsets } from '../../../ui/useInsets';
import { useSidePadding } from '../../../ui/useSidePadding';
import { WebPage, type WebPageHandle } from '../../../ui/WebPage';
import { ActivityFooter } from '../../frame/ActivityFooter';
import { usePageScroll } from '../usePageScroll';
import { useWebLink, type WebLinkProps } from './useWebLink';
import { WebLinkHeader } from './WebLinkHeader';

const MARGIN_TOP = 50;
const MARGIN_BOTTOM = 70;

/**
 * Lets the page know that it is in the app, and adds margins so that header and footer don't cover its text.
 */
const pageScript = (marginBottom: number) => `
window.isKorval = true;
document.body.style.marginTop = '${MARGIN_TOP}px';
if (${marginBottom}) document.body.style.marginBottom = '${marginBottom}px';`;

/** Shows a web link's page in the app. The button that completes it appears at the page's end. */
export function WebLinkPage(props: WebLinkProps) {
  const { canShowFooterNavigation } = props;
  const { top, bottom } = useInsets();
  const page = useRef<WebPageHandle>(null);
  const marginBottom = canShowFooterNavigation ? MARGIN_BOTTOM : 0;
  const { canShowHeader, canShowFooter, ...scrolling } = usePageScroll(MARGIN_TOP + marginBottom);
  const link = useWebLink(props, { isOutside: false });
  // Fill the link only once: it gets a new access key each time, and a changed address would reload the page.
  const [url] = useState(link.fillLink);

  /** On iOS, the learner could not get back from a PDF that a page has opened, so open it outside the app. */
  const openOutside = (address: string) => {
    if (!PlatformHelper.isIosApp() || SimpleFileHelper.getFileExtensionFromFileUrl(address) !== 'pdf') return;
    void openLink(address);
    page.current?.goBack(true);
  };

  const { common, loadingMask } = CurrentLanguage.Language;
  return (
    <View style={[styles.player, { paddingTop: top, paddingBottom: bottom }, useSidePadding()]}>
      <WebLinkHeader
        link={props}
        isShown={canShowHeader}
        isComplete={link.isComplete}
        onComplete={link.press}
      />
      <AppKeyboardAvoidingView style={styles.page}>
        {originOf(url) ? (
          <WebPage
            ref={page}
            url={url}
            pausesWhenCovered
            injectedJavaScript={pageScript(marginBottom)}
            {...scrolling}
            // Not `onPlaceChange`: an iPhone sends it a pressed link's address before and after its load.
            onLoadEnd={({ url: address }) => {
              scrolling.onLoadEnd();
              openOutside(address);
            }}
            loadingText={loadingMask.activities}
            allowsAutoplay={PlatformHelper.isiOS()}
            bounces={false}
            testID="web-link-page"
          />
        ) : (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.pugVIEW}
            width={150}
            height={150}
            text={common.emptyView.sorryWeAreLost}
          />
        )}
      </AppKeyboardAvoidingView>
      <ActivityFooter
        {...link.footer}
        show={canShowFooter && (props.canAccessNextActivityWithRespectToRigidFlow || canShowFooterNavigation)}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  player: { flex: 1, overflow: 'hidden' },
  page: { flex: 1 },
});
