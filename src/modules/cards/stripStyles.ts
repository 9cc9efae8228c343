import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { stripCardHeight } from './cardSizes';

const margins = { marginTop: 5, marginBottom: 10 };

/** Cards and their strip on the dashboard, and the same cards on a page of their own. */
export const stripStyles = AppStyleSheet.create({
  content: { paddingHorizontal: 9.5 },
  page: { paddingTop: 6 },
  card: { width: 186.5, height: 280, ...margins },
  cell: margins,
});

/** A strip of module cards on the dashboard, with its margins. */
export const stripHeight = () =>
  (stripCardHeight(stripStyles.card) ?? 0) + margins.marginTop + margins.marginBottom;
