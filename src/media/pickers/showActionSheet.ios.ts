import { ActionSheetIOS } from 'react-native';
import type { ActionSheet } from './showActionSheet';

export const showActionSheet = ({ title, cancelText, options }: ActionSheet): void =>
  ActionSheetIOS.showActionSheetWithOptions(
    { title, cancelButtonIndex: 0, options: [cancelText, ...options.map(({ name }) => name)] },
    (index) => options[index - 1]?.onPress(),
  );
