import { showSnackbar } from '../../../core/notices';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../AppButton';
import { AppAlert } from '../../dialogs/AppAlert';
import { Snackbar } from '../../dialogs/Snackbar';
import type { GallerySection } from '../GallerySection';

const say = (text: string) => () => showSnackbar({ text });

const cases: Record<string, () => void> = {
  'Alert with Ok': () =>
    AppAlert.show({ title: 'Your answers are saved', message: 'You can go on from here at any time.' }),
  'Alert with a choice': () =>
    AppAlert.show({
      title: 'Leave this quiz?',
      message: 'Your answers so far are kept. The time goes on while you are away.',
      positiveText: 'Leave',
      onPositive: say('Left'),
      negativeText: 'Stay',
      isCancelable: true,
      onDismiss: say('Dismissed'),
    }),
  'Alert with three': () =>
    AppAlert.show({
      title: 'How would you like to continue?',
      positiveText: 'Continue where I stopped',
      negativeText: 'Start again',
      neutralText: 'Decide later',
    }),
  'Snackbar with an action': () =>
    showSnackbar({
      text: 'The module was removed from your list',
      duration: Snackbar.LENGTH_LONG,
      action: { text: 'Undo', onPress: say('It is back') },
    }),
  'Error that stays': () =>
    showSnackbar({
      text: 'The file could not be sent. Check your connection and try again.',
      duration: 'indefinite',
      backgroundColor: CurrentTheme.Theme.ALERT,
    }),
  'Three at once': () => {
    for (const text of ['First notice', 'Second notice', 'Third notice']) showSnackbar({ text });
  },
};

function Dialogs() {
  return Object.entries(cases).map(([title, show]) => (
    <AppButton key={title} buttonNeutral title={title} onPress={show} />
  ));
}

export const dialogs: GallerySection = { title: 'Dialogs and notices', Content: Dialogs };
