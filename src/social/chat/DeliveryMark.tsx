import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';

interface DeliveryMarkProps {
  /** The message's `status` in the database: "S" sent, "D" delivered. */
  status?: string;
  isRead: boolean;
  isTeam: boolean;
  /** Darker ticks, for the list of conversations. */
  isDark?: boolean;
}

/** Ticks that show whether the user's message was sent, delivered or read. Teams never show "read". */
export function DeliveryMark({ status, isRead, isTeam, isDark = false }: DeliveryMarkProps) {
  const { CHATSENT, CHATTICKDELIVERED, CHATTICKDELIVEREDDARK, CHATTICKREAD } = CurrentTheme.Theme;
  const { sent, delivered, read } = CurrentLanguage.Language.chat;
  const { tick, doubleTick } = ImageAssets;
  const marks: Record<string, [source: typeof tick, color: string, label: string] | undefined> = {
    S: [tick, isDark ? CHATTICKDELIVEREDDARK : CHATSENT, sent],
    D: [doubleTick, isDark ? CHATTICKDELIVEREDDARK : CHATTICKDELIVERED, delivered],
  };
  const mark = isRead && !isTeam ? ([doubleTick, CHATTICKREAD, read] as const) : marks[status ?? ''];
  if (!mark) return null;
  const [source, tintColor, label] = mark;
  return (
    <AppImage
      renderOnlyIcon
      source={source}
      pictureStyles={{ width: 16, height: 12, resizeMode: 'contain', tintColor }}
      accessibilityLabel={label}
    />
  );
}
