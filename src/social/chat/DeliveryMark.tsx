import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';

interface DeliveryMarkProps {
  /** Of the message, as the database has it. */
  status?: string;
  isRead: boolean;
  isTeam: boolean;
  /** In the list of conversations. */
  isDark?: boolean;
}

/** How far one's own message has come. In a team, nobody counts who has read it. */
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
