import { type Ref, type RefObject, useEffect, useRef, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import type { Navigation } from '../core/Navigation';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { GlyphName } from '../core/theme/glyphNames';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppShare } from '../core/utilities/AppShare';
import type { ShareData } from '../models/buzz/buzzTypes';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { registry } from '../shell/registry';
import { BuzzDataHelper } from '../social/BuzzDataHelper';
import { AppText } from '../ui/AppText';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { BottomSheet } from '../ui/dialogs/BottomSheet';
import { useOwnBox } from '../ui/dialogs/useOwnBox';
import { IndicatorSize, LoadingMask } from '../ui/LoadingMask';
import { LoadingState } from '../ui/lists/LoadingState';
import { useLoad } from '../ui/lists/useLoad';
import { AppImage } from '../ui/pictures/AppImage';
import { preload } from '../ui/pictures/useLoaded';
import { Spinner } from '../ui/Spinner';
import { Touchable } from '../ui/Touchable';
import { useLatest } from '../ui/useLatest';
import { ChatTextEditor } from './ChatTextEditor';
import { draftPost, mayPostFromOtherScreens } from './feedSharing';

interface AppShareViewProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** What is shared: a module's `shareModuleData` or a content item's. */
  shareConfig: Partial<ShareData>;
  navigation: Navigation;
  /**
   * The dialog that congratulates on a completed module, when the sheet opens over it. It closes together
   * with the sheet.
   */
  moduleCompletionModalRef?: RefObject<ModalBoxHandle | null>;
  /** Replaces the usual text of a post. */
  buzzPostContent?: string;
}

/** How long this sheet takes to close before the system's own one can open, in milliseconds. */
const PAUSE = 1000;

/** Ways to share inside the app, as opposed to the system's own sheet. */
type OwnWay = 'feed' | 'chat';

const mayShareInChat = () => AppHelper.isChatAvailable() && !ApplicationSettingsHelper.disablePrivateChat;

function shareLink(link: string | undefined) {
  if (link) AppShare.share({ content: { message: link }, isTextSharing: true });
  else showFailureBriefly(CurrentLanguage.Language.share.copyLinkFailure);
}

interface WayProps {
  icon: GlyphName;
  label: string;
  onPress: () => void;
  isDisabled: boolean;
  isBusy?: boolean;
  testID: string;
}

const Way = ({ icon, label, onPress, isDisabled, isBusy, testID }: WayProps) => (
  <Touchable onPress={onPress} disabled={isDisabled} style={styles.way} testID={testID}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={20} tintColor={CurrentTheme.Theme.PRIMARYCOLOR} />
    <AppText style={styles.label}>{label}</AppText>
    {isBusy && <Spinner color={CurrentTheme.Theme.PRIMARYCOLOR} />}
  </Touchable>
);

/** The sheet with the ways to share a module or a content item. The parent opens it. */
export function AppShareView(props: AppShareViewProps) {
  const { forwardedRef, shareConfig, navigation, moduleCompletionModalRef, buzzPostContent } = props;
  const box = useOwnBox(forwardedRef);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** False once the sheet is closed: sharing that is still under way must not open another screen then. */
  const isWanted = useRef(false);
  const { bottom } = useSafeAreaInsets();
  const [isOpen, setOpen] = useState(false);
  const [sending, setSending] = useState<OwnWay | null>(null);
  const [isWritingChat, setWritingChat] = useState(false);
  /** What was written for a chat, until it is sent: people may come back from choosing whom to send it to. */
  const [chatText, setChatText] = useState<string>();
  useEffect(
    () => () => {
      clearTimeout(timer.current);
      isWanted.current = false;
    },
    [],
  );
  const { data: canPost, loadingState } = useLoad({
    key: ['feedPermission'],
    load: mayPostFromOtherScreens,
    isEnabled: isOpen,
  });

  // The link may still be loading when the sheet closes, so read it as late as possible.
  const latest = useLatest(shareConfig);
  const shareOutside = () => {
    box.current?.close();
    clearTimeout(timer.current);
    timer.current = setTimeout(() => shareLink(latest.current.metaData?.actionUrl), PAUSE);
  };
  /** Disables all ways to share while one is under way, and reports its failure while the sheet is open. */
  const during = async (way: OwnWay, send: () => Promise<void>, failure: string) => {
    setSending(way);
    try {
      await send();
    } catch {
      if (isWanted.current) showFailureBriefly(fillTerms(failure));
    }
    setSending(null);
  };
  const { share } = CurrentLanguage.Language;
  const shareInFeed = () =>
    during(
      'feed',
      async () => {
        const { CREATE_BUZZ_VIEW: editor } = registry.screens();
        const [params] = await Promise.all([
          draftPost(shareConfig, buzzPostContent, Boolean(moduleCompletionModalRef)),
          // Load the editor before it opens: if people left it earlier, it couldn't delete the draft.
          editor?.load && preload(editor.load).catch(() => undefined),
        ]);
        if (!isWanted.current) {
          void BuzzDataHelper.dropUnseenDraft(params.editBuzzPreReq.buzzPostId);
          return;
        }
        moduleCompletionModalRef?.current?.close();
        box.current?.close();
        navigateToScreen(navigation, RouteNames.CREATE_BUZZ_VIEW, params);
      },
      share.creationBuzzFailure,
    );
  const showChatEditor = (isShown: boolean) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setWritingChat(isShown);
  };
  const shareToChat = (text: string) => {
    setChatText(text);
    showChatEditor(false);
    return during(
      'chat',
      async () => {
        const { ChatConnectionHelper } = await import('../social/chat/ChatConnectionHelper');
        const currentMessageParams = { text, metaData: shareConfig.metaData };
        await ChatConnectionHelper.forwardMessage({
          navigation,
          currentMessageParams,
          isWanted: () => isWanted.current,
          onSent: () => setChatText((held) => (held === text ? undefined : held)),
        });
        box.current?.close();
      },
      share.forwardMessageFailure,
    );
  };

  return (
    <BottomSheet
      ref={box}
      backdropColor={CurrentTheme.Theme.WHITE}
      onOpen={() => {
        isWanted.current = true;
        setOpen(true);
      }}
      onClosed={() => {
        isWanted.current = false;
        setOpen(false);
        setWritingChat(false);
      }}
      style={[styles.sheet, { paddingBottom: bottom + 12 }]}
    >
      {loadingState === LoadingState.FETCHING ? (
        <LoadingMask size={IndicatorSize.SMALL} style={styles.waiting} />
      ) : isWritingChat ? (
        <ChatTextEditor shareConfig={shareConfig} initialText={chatText} onNext={shareToChat} />
      ) : (
        <>
          {canPost && (
            <Way
              icon={ImageAssets.buzzUnfilledSVG}
              label={fillTerms(share.shareOnBuzz)}
              onPress={shareInFeed}
              isDisabled={sending !== null}
              isBusy={sending === 'feed'}
              testID="share-feed"
            />
          )}
          {mayShareInChat() && !moduleCompletionModalRef && (
            <Way
              icon={ImageAssets.chatUnfilledSVG}
              label={share.shareOnChat}
              onPress={() => showChatEditor(true)}
              isDisabled={sending !== null}
              isBusy={sending === 'chat'}
              testID="share-chat"
            />
          )}
          <Way
            icon={ImageAssets.share}
            label={share.shareExternal}
            onPress={shareOutside}
            isDisabled={sending !== null}
            testID="share-outside"
          />
        </>
      )}
    </BottomSheet>
  );
}

const styles = AppStyleSheet.create({
  sheet: { paddingTop: 12 },
  waiting: { flex: 0, height: 126, backgroundColor: 'transparent' },
  way: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 16,
    width: '100%',
    maxWidth: 500,
    height: 50,
    paddingHorizontal: 20,
  },
  label: { flex: 1, color: CurrentTheme.Theme.TEXTCOLOR },
});
