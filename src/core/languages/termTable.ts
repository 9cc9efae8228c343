import { defaultTerms } from './defaultTerms';

export interface TermItem {
  itemIdentifier: string;
  itemName: string;
  singularForm: string;
  pluralForm: string;
}

/** "{term_module_1}" asks for the singular, any other last character for the plural. */
export const TERM_REGEX = /{(term_\w*)_(.)}/g;
/** `TERM_REGEX` for `test`: with the global flag, each call would continue where the last one stopped. */
export const TERM_MARKER = new RegExp(TERM_REGEX.source);

export const CONDITIONAL_PROGRAM = 'term_conditional_program';
export const CONDITIONAL_SKILL = 'term_conditional_skill';

const knownIdentifiers = new Set([
  ...defaultTerms().map(({ itemIdentifier }) => itemIdentifier),
  CONDITIONAL_PROGRAM,
  CONDITIONAL_SKILL,
]);

const table = new Map<string, Pick<TermItem, 'singularForm' | 'pluralForm'>>();
let isInitialised = false;

const ensureTerminologyExists = (identifier: string): boolean =>
  isInitialised && knownIdentifiers.has(identifier) && table.has(identifier);

/** The words that replace the markers in texts. */
export const termTable = {
  ensureTerminologyExists,

  add(list: TermItem[]) {
    for (const item of list) {
      table.set(item.itemIdentifier, { singularForm: item.singularForm, pluralForm: item.pluralForm });
    }
    isInitialised = true;
  },

  getSingularForm(identifier: string): string {
    const forms = ensureTerminologyExists(identifier) ? table.get(identifier) : undefined;
    return forms?.singularForm || forms?.pluralForm || identifier;
  },

  getPluralForm(identifier: string): string {
    const forms = ensureTerminologyExists(identifier) ? table.get(identifier) : undefined;
    return forms?.pluralForm || forms?.singularForm || identifier;
  },

  curateTerms: (text: string): string =>
    text.replace(TERM_REGEX, (_, identifier: string, form: string) =>
      form === '1' ? termTable.getSingularForm(identifier) : termTable.getPluralForm(identifier),
    ),
};
