import { AppStyleSheet } from '../../core/theme/AppStyleSheet';

export const tabStyles = AppStyleSheet.create({
  kinds: { height: 60, marginTop: 10, justifyContent: 'center' },
});
