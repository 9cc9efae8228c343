import { useEffect, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { TextType } from '../AppText';
import { AppImage } from '../pictures/AppImage';
import { useIsMounted } from '../useIsMounted';
import { noticeIfSlow } from './noticeIfSlow';
import { Tooltip } from './Tooltip';

const CONFIRMATION_DELAY = 700;
const CONFIRMATION_TIME = 3000;

interface CopyIconWithTooltipProps {
  /** Copies the link. If the promise rejects, no confirmation appears. */
  copyUrlOnPress: () => Promise<unknown>;
  /** Whether the one-time hint was shown already, here or on another icon of the screen. */
  isTooltipDisplayed?: boolean;
  setIsTooltipDisplayed?: (isDisplayed: boolean) => void;
  tooltipMessage?: string;
  childStyle?: StyleProp<ViewStyle>;
  /** Has no effect: the tooltip finds its icon on every platform. */
  adjustArrowInAndroid?: boolean;
  tooltipSize?: number;
}

/** An icon that copies a link and confirms it. Once per screen, a hint explains the icon. */
export function CopyIconWithTooltip(props: CopyIconWithTooltipProps) {
  const { isTooltipDisplayed = false, tooltipMessage = '', tooltipSize = 14 } = props;
  const { common } = CurrentLanguage.Language;
  const { BLACK, COMPLETED_TEXT, NEUTRALCOLOR } = CurrentTheme.Theme;
  const [isVisible, setVisible] = useState(!isTooltipDisplayed);
  const [isCopied, setCopied] = useState(false);
  const isMounted = useIsMounted();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the hint is shown when the icon appears, or never
  useEffect(() => {
    if (!isTooltipDisplayed) props.setIsTooltipDisplayed?.(true);
    return () => {
      clearTimeout(timer.current);
    };
  }, []);

  const show = (isShown: boolean) => {
    clearTimeout(timer.current);
    setVisible(isShown);
    setCopied(isShown);
  };

  const copy = async () => {
    show(false);
    try {
      await noticeIfSlow(props.copyUrlOnPress());
    } catch {
      // `copyUrlOnPress` itself says why it failed.
      return;
    }
    if (!isMounted.current) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      show(true);
      timer.current = setTimeout(() => show(false), CONFIRMATION_TIME);
    }, CONFIRMATION_DELAY);
  };

  return (
    <Tooltip
      isPassing
      isVisible={isVisible && (isCopied || tooltipMessage !== '')}
      onClose={() => show(false)}
      text={isCopied ? common.copied : tooltipMessage}
      textType={TextType.SMEDIUM}
      color={BLACK}
    >
      <AppImage
        fontIcon
        source={isCopied ? ImageAssets.tickSVG : ImageAssets.copyChain}
        size={tooltipSize}
        tintColor={isCopied ? COMPLETED_TEXT : NEUTRALCOLOR}
        accessibilityLabel={isCopied ? common.copied : tooltipMessage}
        touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
        disabled={isCopied}
        onPress={copy}
        containerStyle={props.childStyle}
      />
    </Tooltip>
  );
}
