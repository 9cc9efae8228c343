import { gridColumns } from '../modules/cards/cardSizes';
import { textScale } from '../ui/textScale';

/** How many cards of skills stand side by side: fewer where people read large texts. */
export const skillColumns = () => Math.ceil(gridColumns() / textScale());
