import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';

export const showCoachingSuccess = (text: string) =>
  showSnackbar({ text, duration: SNACKBAR_DURATION, backgroundColor: CurrentTheme.Theme.SUCCESS });
