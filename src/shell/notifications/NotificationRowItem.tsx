import { type ComponentProps, useContext, useRef, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { timeAgo } from '../../core/dates/timeAgo';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { dateText } from '../../models/dateText';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { readUtcDate } from '../../models/readUtcDate';
import { AppText, TextType } from '../../ui/AppText';
import { HtmlView } from '../../ui/HtmlView';
import { NarrowedRow } from '../../ui/lists/SwipeableListItem';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { textTypeStyle } from '../../ui/textStyles';
import { useNow } from '../../ui/useNow';
import { notificationGlyph } from './notificationGlyphs';

const SHORT_LINES = 2;
const MAX_LINES = 10;
const LINE_HEIGHT = 20;
const RECENT_DAYS = 7;

export interface NotificationPress {
  notificationId: string;
  selectedNotification: NotificationEntity;
  index: number;
}

interface NotificationRowItemProps {
  notificationItem: NotificationEntity;
  index?: number;
  isSelectedNotification?: boolean;
  /** Shows the whole of a long text, or shortens it again. */
  onExpand?: () => void;
  onNotificationPress?: (press: NotificationPress) => void;
  /** For screen readers on phones, with which nobody can swipe the row aside. */
  onDelete?: () => void;
  style?: StyleProp<ViewStyle>;
  ref?: ComponentProps<typeof Touchable>['ref'];
}

function describeTime(updatedOn: string): string {
  const date = readUtcDate(updatedOn);
  return date && dayjs().diff(date, 'day') < RECENT_DAYS ? timeAgo(date) : dateText(date, 'D MMM YYYY');
}

export function NotificationRowItem({
  notificationItem,
  index = 0,
  isSelectedNotification = false,
  onExpand,
  onNotificationPress,
  onDelete,
  style,
  ref,
}: NotificationRowItemProps) {
  const { notificationId, notificationText, eventType, isRead, updatedOn } = notificationItem;
  const [isLong, setIsLong] = useState(false);
  // An opened row keeps its number of lines, so that the rows below it stay where they are, until its text is
  // expanded or shortened.
  const isNarrowed = useContext(NarrowedRow);
  const maxLines = isLong && !isSelectedNotification ? SHORT_LINES : MAX_LINES;
  const measured = useRef({ lines: MAX_LINES, maxLines });
  const time = useNow(() => describeTime(updatedOn));
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // While its screen is hidden, a row has no width, and its height means nothing.
    if (layout.width === 0 || isNarrowed) return;
    const lines = Math.max(1, Math.round(layout.height / (LINE_HEIGHT * textScale())));
    measured.current = { lines, maxLines };
    if (lines > SHORT_LINES) setIsLong(true);
  };
  const shownLines = isNarrowed && measured.current.maxLines === maxLines ? measured.current.lines : maxLines;
  const { Theme } = CurrentTheme;
  const tint = isRead ? Theme.GREY : Theme.PRIMARYCOLOR;

  return (
    <Touchable
      ref={ref}
      onPress={() => onNotificationPress?.({ notificationId, selectedNotification: notificationItem, index })}
      // iOS offers the actions of accessible views only.
      accessible
      accessibilityActions={[{ name: 'delete', label: CurrentLanguage.Language.common.deleteText }]}
      onAccessibilityAction={onDelete}
      testID={`notification-${notificationId}`}
      style={[styles.row, style]}
    >
      <View style={[styles.icon, { backgroundColor: ColorHelper(tint).alpha(0.09).css() }]}>
        <AppImage source={notificationGlyph(eventType)} fontIcon renderOnlyIcon size={20} tintColor={tint} />
      </View>
      <View style={styles.content}>
        <View onLayout={measure}>
          <HtmlView
            // A long text shows only two lines, and empty ones would take their place.
            html={notificationText.replaceAll('\n', ' ')}
            numberOfLines={shownLines}
            textStyle={[
              textTypeStyle(isRead ? TextType.SNORMAL : TextType.SSEMIBOLD),
              styles.text,
              isRead && styles.read,
            ]}
          />
        </View>
        <AppText type={TextType.XSNORMAL} style={styles.time}>
          {time}
        </AppText>
      </View>
      <View style={styles.end}>
        {!isRead && (
          <View
            accessible
            accessibilityRole="image"
            accessibilityLabel={CurrentLanguage.Language.chat.unread}
            style={styles.dot}
            testID="notification-unread"
          />
        )}
        {isLong && (
          <Touchable
            onPress={onExpand}
            noFeedback
            testID="notification-expand"
            accessibilityLabel={CurrentLanguage.Language.common.readMore}
            aria-expanded={isSelectedNotification}
            style={styles.expand}
          >
            <AppImage
              source={isSelectedNotification ? ImageAssets.upArrowSVG : ImageAssets.downArrowSVG}
              fontIcon
              renderOnlyIcon
              size={14}
              tintColor={Theme.GREY}
            />
          </Touchable>
        )}
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    minHeight: 70,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderBottomWidth: 1,
    borderBottomColor: Theme.NOTIFICATIONBORDER,
    backgroundColor: Theme.WHITE,
  },
  icon: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  content: { flex: 1, marginHorizontal: 12 },
  text: { color: Theme.TEXTCOLOR, lineHeight: LINE_HEIGHT, letterSpacing: -0.17 },
  read: { color: Theme.TEXTCOLORSIX },
  time: { marginTop: 4, color: Theme.TEXTCOLORSIX },
  end: { width: 24, alignItems: 'center' },
  dot: { width: 8, height: 8, marginTop: 6, borderRadius: 4, backgroundColor: Theme.NOTIFICATIONDOT },
  expand: { width: 44, minHeight: 36, marginTop: 'auto', alignItems: 'center', justifyContent: 'flex-end' },
});
