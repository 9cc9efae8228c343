import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { stripCardHeight } from './cardSizes';

const margins = { marginTop: 5, marginBottom: 10 };

/** Module cards in a strip on the dashboard (`card`), and in a grid on a page of their own (`cell`). */
export const stripStyles = AppStyleSheet.create({
  content: { paddingHorizontal: 9.5 },
  page: { paddingTop: 6 },
  card: { width: 186.5, height: 280, ...margins },
  cell: margins,
});

/** The height of a strip of module cards on the dashboard, with its margins. */
export const stripHeight = () =>
  (stripCardHeight(stripStyles.card) ?? 0) + margins.marginTop + margins.marginBottom;
