import { type Ref, type RefObject, useEffect, useImperativeHandle, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppShare } from '../core/utilities/AppShare';
import type { ShareData } from '../models/buzz/buzzTypes';
import { AppText } from '../ui/AppText';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { BottomSheet } from '../ui/dialogs/BottomSheet';
import { AppImage } from '../ui/pictures/AppImage';
import { Touchable } from '../ui/Touchable';

interface AppShareViewProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** What is shared: a module's `shareModuleData` or a content item's. */
  shareConfig: Partial<ShareData>;
  // For the ways through the feed and the chat, which join the sheet together with those features.
  navigation?: unknown;
  canShowBuzz?: boolean;
  isModuleCompletion?: boolean;
  buzzPostContent?: string;
  moduleCompletionModalRef?: RefObject<ModalBoxHandle | null>;
}

/** The system's own sheet does not open while this one is closing. */
const PAUSE = 1000;

function shareLink(link: string | undefined) {
  if (link) AppShare.share({ content: { message: link }, isTextSharing: true });
  else showFailureBriefly(CurrentLanguage.Language.share.copyLinkFailure);
}

/** The ways to share a module or a content item; its owner draws it closed and opens it. */
export function AppShareView({ forwardedRef, shareConfig }: AppShareViewProps) {
  const box = useRef<ModalBoxHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const { bottom } = useSafeAreaInsets();
  useEffect(() => () => clearTimeout(timer.current), []);
  useImperativeHandle(
    forwardedRef,
    () => ({ open: () => box.current?.open(), close: () => box.current?.close() }),
    [],
  );

  const shareOutside = () => {
    box.current?.close();
    clearTimeout(timer.current);
    timer.current = setTimeout(() => shareLink(shareConfig.metaData?.actionUrl), PAUSE);
  };

  return (
    <BottomSheet
      ref={box}
      backdropColor={CurrentTheme.Theme.WHITE}
      style={[styles.sheet, { paddingBottom: bottom + 12 }]}
    >
      <Touchable onPress={shareOutside} style={styles.way}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.share}
          size={20}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
        />
        <AppText style={styles.label}>{CurrentLanguage.Language.share.shareExternal}</AppText>
      </Touchable>
    </BottomSheet>
  );
}

const styles = AppStyleSheet.create({
  sheet: { paddingTop: 12 },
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
