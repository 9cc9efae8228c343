import { ActionSheetIOS } from 'react-native';
import type { ActionSheet } from './showActionSheet';

const CANCEL = 0;

export const showActionSheet = ({ title, cancelText, options }: ActionSheet): void =>
  ActionSheetIOS.showActionSheetWithOptions(
    {
      title,
      options: [cancelText, ...options.map(({ name }) => name)],
      cancelButtonIndex: CANCEL,
      destructiveButtonIndex: options.flatMap(({ isDestructive }, index) => (isDestructive ? index + 1 : [])),
    },
    (index) => {
      if (index !== CANCEL) options[index - 1]?.onPress();
    },
  );
