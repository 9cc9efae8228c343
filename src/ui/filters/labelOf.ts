import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

/** An option's label: missing if it stands for records without a value. Some servers send numbers: these stay. */
export const labelOf = (label: string | null | undefined): string =>
  label == null || label === '' ? CurrentLanguage.Language.filter.none : label;
