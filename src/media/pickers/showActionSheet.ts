import { showAlert } from '../../core/notices';

export interface ActionSheet {
  title?: string;
  cancelText: string;
  options: { name: string; onPress: () => void; isDestructive?: boolean }[];
}

/** Stands in for the sheet that only iOS has. */
export const showActionSheet = ({ title, cancelText, options }: ActionSheet): void =>
  showAlert({
    title,
    isCancelable: true,
    buttons: [
      ...options.map(({ name, onPress, isDestructive }) => ({
        text: name,
        onPress,
        style: isDestructive ? ('destructive' as const) : undefined,
      })),
      { text: cancelText, style: 'cancel' },
    ],
  });
