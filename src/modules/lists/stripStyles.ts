import { AppStyleSheet } from '../../core/theme/AppStyleSheet';

const margins = { marginTop: 5, marginBottom: 10 };

/** Cards and their strip on the dashboard, and the same cards on a page of their own. */
export const stripStyles = AppStyleSheet.create({
  content: { paddingHorizontal: 9.5 },
  card: { width: 186.5, height: 280, ...margins },
  cell: margins,
});
