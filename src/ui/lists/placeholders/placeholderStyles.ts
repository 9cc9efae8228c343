import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';

const { Theme } = CurrentTheme;

export const placeholderStyles = AppStyleSheet.create({
  card: {
    marginVertical: 5,
    padding: 10,
    borderRadius: 5,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 3,
    shadowOpacity: 0.2,
    elevation: 2,
  },
  centered: { alignItems: 'center', justifyContent: 'center', gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  column: { gap: 8 },
});
