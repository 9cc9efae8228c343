import { StorageHelper } from '../core/storage/StorageHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { pop } from './navigation/headers/backRules';
import { HeaderClose } from './navigation/headers/HeaderClose';
import { onHeader } from './navigation/headers/onHeader';
import { stackHeader } from './navigation/headers/stackHeader';

/** Closing the list forgets its scroll position, so the next visit starts at the top. */
export const notificationsHeader = stackHeader({
  text: ({ notification }) => notification.title,
  isLarge: true,
  back: null,
  presentation: 'modal',
  right: (props) => (
    <HeaderClose
      icon={ImageAssets.downArrowSVG}
      tint={onHeader(CurrentTheme.Theme.NEUTRALCOLOR)}
      onPress={() => {
        void StorageHelper.deleteItem(StorageHelper.keys.keyNotificationScrollPosition);
        pop(props);
      }}
    />
  ),
});
