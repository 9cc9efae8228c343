import { readRecords } from '../lib/readValues';
import { entitlementSwitches } from '../settings/entitlementSwitches';
import { CurrentLanguage } from './CurrentLanguage';
import { defaultTerms } from './defaultTerms';

export interface TermItem {
  itemIdentifier: string;
  itemName: string;
  singularForm: string;
  pluralForm: string;
}

/** Language key → the organisation's terms in that language. */
export type TerminologyInfo = Record<string, TermItem[] | undefined>;

/** "{term_module_1}" asks for the singular, any other last character for the plural. */
export const TERM_REGEX = /{(term_\w*)_(.)}/g;
/** `TERM_REGEX` for `test`: with the global flag, each call would go on where the last one stopped. */
export const TERM_MARKER = new RegExp(TERM_REGEX.source);

const PROGRAM = 'term_program';
const SKILL = 'term_skill_short';
const CONDITIONAL_PROGRAM = 'term_conditional_program';
const CONDITIONAL_SKILL = 'term_conditional_skill';

const knownIdentifiers = new Set([
  ...defaultTerms().map(({ itemIdentifier }) => itemIdentifier),
  CONDITIONAL_PROGRAM,
  CONDITIONAL_SKILL,
]);

type Forms = Pick<TermItem, 'singularForm' | 'pluralForm'>;

const table = new Map<string, Forms>();

let isInitialised = false;
let currentList: TermItem[] = [];
let infoText: string | null = null;

const joined = (word: string, addition: string) =>
  `${word} / ${CurrentLanguage.stringTemplateParser(addition)}`;

/** The organisation's own words for modules, skills and the like, which replace the markers in texts. */
export class TerminologyHelper {
  static init(info: TerminologyInfo | null | undefined) {
    const key = CurrentLanguage.languageKey;
    currentList = readRecords(info?.[key] || info?.en || defaultTerms());
    const list = [
      ...currentList,
      ...TerminologyHelper.getAdditionalTerminologyItemsForTrainerSkillV2(
        entitlementSwitches.isTrainerSkillsViewV2Enabled,
      ),
    ];
    infoText = JSON.stringify(info && key in info ? { ...info, [key]: list } : (info ?? {}));
    // An organisation's list may leave out terms. Those of the last one don't count for it.
    TerminologyHelper.setTerminology([...defaultTerms(), ...list], info);
  }

  static setTerminology(list: TermItem[] | null | undefined, info?: TerminologyInfo | null) {
    for (const item of list || info?.en || []) {
      table.set(item.itemIdentifier, { singularForm: item.singularForm, pluralForm: item.pluralForm });
    }
    isInitialised = true;
  }

  static getTerminology(text: string): string {
    return TerminologyHelper.curateTerms(text);
  }

  static curateTerms(text: string): string {
    return text.replace(TERM_REGEX, (_, identifier: string, form: string) =>
      form === '1'
        ? TerminologyHelper.getSingularForm(identifier)
        : TerminologyHelper.getPluralForm(identifier),
    );
  }

  static getSingularForm(identifier: string): string {
    const forms = TerminologyHelper.ensureTerminologyExists(identifier) ? table.get(identifier) : undefined;
    return forms?.singularForm || forms?.pluralForm || identifier;
  }

  static getPluralForm(identifier: string): string {
    const forms = TerminologyHelper.ensureTerminologyExists(identifier) ? table.get(identifier) : undefined;
    return forms?.pluralForm || forms?.singularForm || identifier;
  }

  static ensureTerminologyExists(identifier: string): boolean {
    return isInitialised && knownIdentifiers.has(identifier) && table.has(identifier);
  }

  /** The organisation's terms as JSON, so that embedded web apps use the same words. */
  static retrieveUserTerminologyInfoString(): string | null {
    return infoText;
  }

  static getTerminologyForms(identifier: string): TermItem | undefined {
    return currentList.find(({ itemIdentifier }) => itemIdentifier === identifier);
  }

  static createTerminologyObject(
    itemIdentifier: string,
    itemName: string,
    singularForm: string,
    pluralForm: string,
  ): TermItem {
    return { itemIdentifier, itemName, singularForm, pluralForm };
  }

  static getProgramFormSingular(isAdded: boolean, word: string): string {
    return isAdded ? joined(word, CurrentLanguage.Language.common.skillFamily.singular) : word;
  }
  static getProgramFormPlural(isAdded: boolean, word: string): string {
    return isAdded ? joined(word, CurrentLanguage.Language.common.skillFamily.plural) : word;
  }
  static getSkillFormSingular(isAdded: boolean, word: string): string {
    return isAdded ? joined(word, CurrentLanguage.Language.common.pureSkill.singular) : word;
  }
  static getSkillFormPlural(isAdded: boolean, word: string): string {
    return isAdded ? joined(word, CurrentLanguage.Language.common.pureSkill.plural) : word;
  }

  /** The terms for programs and skills, with a second word where trainers see skill families. */
  static getAdditionalTerminologyItemsForTrainerSkillV2(flag: unknown): TermItem[] {
    const isAdded = flag === true;
    const [program, skill] = [PROGRAM, SKILL].map(
      (term) =>
        TerminologyHelper.getTerminologyForms(term) ??
        defaultTerms().find(({ itemIdentifier }) => itemIdentifier === term),
    );
    return [
      TerminologyHelper.createTerminologyObject(
        CONDITIONAL_PROGRAM,
        'Conditional Program',
        TerminologyHelper.getProgramFormSingular(isAdded, program?.singularForm ?? ''),
        TerminologyHelper.getProgramFormPlural(isAdded, program?.pluralForm ?? ''),
      ),
      TerminologyHelper.createTerminologyObject(
        CONDITIONAL_SKILL,
        'Conditional Skill',
        TerminologyHelper.getSkillFormSingular(isAdded, skill?.singularForm ?? ''),
        TerminologyHelper.getSkillFormPlural(isAdded, skill?.pluralForm ?? ''),
      ),
    ];
  }
}
