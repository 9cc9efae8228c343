import { showAlert } from '../../core/notices';

export interface ActionSheet {
  title?: string;
  cancelText: string;
  options: { name: string; onPress: () => void; isDestructive?: boolean }[];
}

/** Shows a list of actions in the app's alert, in place of iOS's own action sheet. */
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
