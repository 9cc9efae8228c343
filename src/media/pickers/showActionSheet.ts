import { showAlert } from '../../core/notices';

export interface ActionSheet {
  title?: string;
  cancelText: string;
  options: { name: string; onPress: () => void }[];
}

/** Stands in for the sheet that only iOS has. */
export const showActionSheet = ({ title, cancelText, options }: ActionSheet): void =>
  showAlert({
    title,
    isCancelable: true,
    buttons: [
      ...options.map(({ name, onPress }) => ({ text: name, onPress })),
      { text: cancelText, style: 'cancel' },
    ],
  });
