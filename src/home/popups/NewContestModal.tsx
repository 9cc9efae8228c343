import { type Ref, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { urlPart } from '../../core/lib/urlPart';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { CONTEST_PAGE_READY, contestContext } from '../../leaderboard/contestBridge';
import type { Contest, ContestId } from '../../leaderboard/newContests';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { WebPage, type WebPageHandle } from '../../ui/WebPage';
import { viewportScript } from '../../webapps/pageScripts';
import { PopupBox } from './PopupBox';

const SHARE = 1.3;

interface NewContestModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Only the first contest is announced. */
  contests: Contest[];
  onClose: (contestId: ContestId) => void;
  onDismiss: () => void;
}

export function NewContestModal({ forwardedRef, contests, onClose, onDismiss }: NewContestModalProps) {
  const page = useRef<WebPageHandle>(null);
  const { width, height } = useWindowDimensions();
  const [contest] = contests;
  if (!contest) return null;
  const handleMessage = (text: string) => {
    if (parseJson<{ type?: string }>(text)?.type === CONTEST_PAGE_READY) {
      page.current?.postMessage(contestContext());
    }
  };
  const { common } = CurrentLanguage.Language;
  return (
    <PopupBox
      forwardedRef={forwardedRef}
      onDismiss={onDismiss}
      backButtonClose
      backdropPressToClose
      swipeToClose={false}
      style={[styles.box, { width: width / SHARE, height: height / SHARE }]}
    >
      <WebPage
        ref={page}
        url={`${AppHelper.MicroServiceTypes.CONTEST_WEB}#/contest-alert/${urlPart(contest.contestId)}`}
        onMessage={handleMessage}
        loadingText={common.fetchingView.loadingText}
        injectedJavaScript={viewportScript}
        isScrollEnabled={false}
        bounces={false}
      />
      <Touchable
        onPress={() => onClose(contest.contestId)}
        accessibilityLabel={common.closeText}
        testID="contest-close"
        style={styles.close}
      >
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.cancelSVG}
          size={12}
          tintColor={CurrentTheme.Theme.WHITE}
        />
      </Touchable>
    </PopupBox>
  );
}

const styles = AppStyleSheet.create({
  box: { borderRadius: 10, overflow: 'hidden' },
  close: {
    position: 'absolute',
    top: 6,
    end: 6,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    // Dark, because the page below may be as white as the cross.
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
});
