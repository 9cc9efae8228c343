import { memo, type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, View } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showAlert, showSnackbar } from '../../core/notices';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles, EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { takeLostFocus } from '../../ui/dialogs/returnFocus';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { SwipeableListItem, type SwipeableRow } from '../../ui/lists/SwipeableListItem';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useLater } from '../../ui/useLater';
import { useStableCallback } from '../../ui/useStableCallback';
import { closeOwnScreen } from '../navigation/ownScreen';
import { registry, type ScreenProps } from '../registry';
import { NotificationModals, opensModal } from './NotificationModals';
import { type NotificationPress, NotificationRowItem } from './NotificationRowItem';
import { fireNotificationChange } from './notificationChanges';
import { useNotifications } from './useNotifications';
import { useOnNotification } from './useOnNotification';

const { keyNotificationScrollPosition } = StorageHelper.keys;

const showSomethingWentWrong = () =>
  showSnackbar({ text: CurrentLanguage.Language.common.alert.somethingWentWrong });

/** Only one row at a time shows its delete button. */
function useOpenRow() {
  const row = useRef<SwipeableRow | null>(null);
  const close = useCallback(() => {
    row.current?.closeRight();
    row.current = null;
  }, []);
  const open = useCallback(
    (opened: SwipeableRow) => {
      close();
      row.current = opened;
    },
    [close],
  );
  return { open, close };
}

/**
 * Reloads the list when new notifications have come. If people have scrolled down, the rows stay as they are
 * until people scroll back to the top. Returns the list's `onScroll`.
 */
function useNewNotifications({ items, refresh }: ReturnType<typeof useNotifications>) {
  const scrolled = useRef(0);
  const isOutdated = useRef(false);
  const update = () => {
    // An empty list isn't there to report that it is at its top.
    if (items.length === 0) scrolled.current = 0;
    if (!isOutdated.current || scrolled.current > 0) return;
    isOutdated.current = false;
    refresh();
  };
  useAppEvent('inappnotification:refresh', (count) => {
    // With a count, the event comes from this list itself.
    if (count !== undefined) return;
    isOutdated.current = true;
    update();
  });
  return ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrolled.current = nativeEvent.contentOffset.y;
    update();
  };
}

interface DeletableRowProps {
  notification: NotificationEntity;
  index: number;
  isExpanded: boolean;
  /** The rows on screen, by the ids of their notifications. */
  rows: RefObject<Record<string, unknown>>;
  onOpen: (row: SwipeableRow) => void;
  onDelete: (notificationId: string) => void;
  onExpand: (notificationId: string) => void;
  onPress: (press: NotificationPress) => void;
}

const DeletableRow = memo(function DeletableRow(props: DeletableRowProps) {
  const { notification, index, isExpanded, rows, onOpen, onDelete, onExpand, onPress } = props;
  const { notificationId } = notification;
  return (
    <SwipeableListItem
      onOpen={onOpen}
      backgroundColor={CurrentTheme.Theme.ALERT}
      right={
        <Touchable
          onPress={() => onDelete(notificationId)}
          testID="notification-delete"
          accessibilityLabel={CurrentLanguage.Language.common.deleteText}
          style={styles.delete}
        >
          <AppImage
            source={ImageAssets.delete}
            fontIcon
            renderOnlyIcon
            size={20}
            tintColor={CurrentTheme.Theme.WHITE}
          />
        </Touchable>
      }
      item={
        <NotificationRowItem
          ref={(row) => {
            rows.current[notificationId] = row;
          }}
          notificationItem={notification}
          index={index}
          isSelectedNotification={isExpanded}
          onExpand={() => onExpand(notificationId)}
          onNotificationPress={onPress}
          onDelete={() => onDelete(notificationId)}
        />
      }
    />
  );
});

/** The notification centre. */
export function NotificationListView({ navigation, route }: ScreenProps<'NOTIFICATION_VIEW'>) {
  const notifications = useNotifications((count) => {
    const { notificationWithCount, title } = CurrentLanguage.Language.notification;
    navigation.setOptions({
      title: count > 0 ? fillTerms(notificationWithCount, { count }) : title,
    });
  });
  const { items, dismiss, clearAll } = notifications;
  const [expandedId, setExpandedId] = useState<string | null>(null);
  // `time` makes each opening a new box, so a notification that could not be deleted can open again.
  const [opened, setOpened] = useState<{ notification: NotificationEntity; time: number } | null>(null);
  const openModal = (opening: NotificationEntity) =>
    setOpened((before) => ({ notification: opening, time: (before?.time ?? 0) + 1 }));
  const list = useRef<ListRef<NotificationEntity>>(null);
  const rows = useRef<Record<string, unknown>>({});
  const openRow = useOpenRow();
  const later = useLater();
  useOnNotification('NOTIFICATION_VIEW', notifications.refresh);
  const followScroll = useNewNotifications(notifications);

  // A push message that opens this screen passes on the notification to show.
  const { notification } = route.params ?? {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each message
  useEffect(() => {
    if (notification) openModal(notification);
  }, [notification]);

  // The home shows the message that the notification is no longer valid.
  useAppEvent('notification:invalid', () => closeOwnScreen(navigation));

  const restoreScrollPosition = async () => {
    const index = Number(await StorageHelper.getItemOrNull(keyNotificationScrollPosition));
    if (index > 0 && index < items.length) await list.current?.scrollToIndex({ index, animated: false });
  };

  const toggle = useCallback(
    (notificationId: string) => setExpandedId((held) => (held === notificationId ? null : notificationId)),
    [],
  );

  const press = useStableCallback(({ notificationId, selectedNotification, index }: NotificationPress) => {
    void StorageHelper.setItem(keyNotificationScrollPosition, String(index));
    openRow.close();
    fireNotificationChange(selectedNotification);
    const handler = registry.notificationHandlers()[selectedNotification.eventType];
    if (opensModal(selectedNotification)) openModal(selectedNotification);
    else if (handler) handler(selectedNotification, { navigation }, () => void dismiss(notificationId));
    else toggle(notificationId);
  });

  /** A push message whose box was closed before the list had loaded. */
  const closedEarly = useRef<NotificationEntity | null>(null);
  /** Push messages lack the id that the list has for them, so this looks for the same event. */
  const closeModal = async (closed: NotificationEntity) => {
    const { notificationId, eventType, entityId } = closed;
    const isSame = (item: NotificationEntity) => item.eventType === eventType && item.entityId === entityId;
    const id = notificationId || items.find(isSame)?.notificationId;
    closedEarly.current = id || items.length > 0 ? null : closed;
    if (id && !(await dismiss(id))) showSomethingWentWrong();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks again when rows have come
  useEffect(() => {
    if (closedEarly.current) void closeModal(closedEarly.current);
  }, [items]);

  const deleteOnPress = useStableCallback((notificationId: string) => {
    const { common, notification: texts } = CurrentLanguage.Language;
    const remove = async () => {
      openRow.close();
      const place = items.findIndex((item) => item.notificationId === notificationId);
      const next = items[place + 1] ?? items[place - 1];
      if (!(await noticeIfSlow(dismiss(notificationId)))) showSomethingWentWrong();
      // The keyboard's focus is lost only once the deleted row has gone.
      else if (next) later(() => takeLostFocus(rows.current[next.notificationId]), 0);
    };
    showAlert({
      title: common.alert.confirmationText,
      message: texts.alert.deleteMessage,
      buttons: [
        { text: common.noText, style: 'cancel' },
        { text: common.yesText, style: 'destructive', onPress: remove },
      ],
    });
  });

  const confirmClearAll = () => {
    const { common, notification: texts } = CurrentLanguage.Language;
    const clear = async () => {
      if (!(await clearAll())) showSomethingWentWrong();
    };
    showAlert({
      title: common.confirm,
      message: texts.alert.clearAllNotification,
      buttons: [
        { text: common.yesText, style: 'destructive', onPress: clear },
        { text: common.noText, style: 'cancel' },
      ],
    });
  };

  const renderItem = useCallback(
    ({ item, index }: { item: NotificationEntity; index: number }) => (
      <DeletableRow
        notification={item}
        index={index}
        isExpanded={item.notificationId === expandedId}
        rows={rows}
        onOpen={openRow.open}
        onDelete={deleteOnPress}
        onExpand={toggle}
        onPress={press}
      />
    ),
    [expandedId, openRow.open, deleteOnPress, toggle, press],
  );

  const texts = CurrentLanguage.Language.notification;
  return (
    <View style={styles.screen}>
      <DataFetchAndDisplayPattern
        {...notifications}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={PlaceholderWidgetKeys.NOTIFICATION}
            numberOfItems={8}
            horizontal={false}
          />
        )}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.bellSvg}
            width={EMPTY_VIEW_SVG_WIDTH}
            height={EMPTY_VIEW_SVG_HEIGHT}
            text={texts.emptyTitle}
            descriptionText={texts.emptyDescription}
          />
        )}
        showData={() => (
          <List
            ref={list}
            {...notifications}
            keyExtractor={({ notificationId }) => notificationId}
            renderItem={renderItem}
            onLoad={restoreScrollPosition}
            onScroll={followScroll}
            onScrollBeginDrag={openRow.close}
            ListHeaderComponent={
              <View style={styles.header}>
                <AppButton
                  buttonNeutral
                  title={texts.clearAll}
                  onPress={confirmClearAll}
                  textType={TextType.SSEMIBOLD}
                  textStyle={styles.clearText}
                  containerStyle={[CommonStyles.hideShadow, styles.clear]}
                  testID="notification-clear-all"
                />
              </View>
            }
          />
        )}
      />
      {opened && (
        <NotificationModals
          key={opened.time}
          notification={opened.notification}
          navigation={navigation}
          onClose={() => void closeModal(opened.notification)}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { alignItems: 'flex-end' },
  clear: { backgroundColor: Theme.TRANSPARENT, paddingHorizontal: 16 },
  clearText: { color: Theme.PRIMARYCOLOR },
  delete: { width: 72, alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.ALERT },
});
