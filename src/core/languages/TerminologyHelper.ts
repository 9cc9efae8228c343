import { readRecords } from '../lib/readValues';
import { entitlementSwitches } from '../settings/entitlementSwitches';
import { CurrentLanguage } from './CurrentLanguage';
import { defaultTerms } from './defaultTerms';
import { CONDITIONAL_PROGRAM, CONDITIONAL_SKILL, type TermItem, termTable } from './termTable';

export { TERM_REGEX } from './termTable';
export type { TermItem };

/** Language key → the organisation's terms in that language. */
type TerminologyInfo = Record<string, TermItem[] | undefined>;

const PROGRAM = 'term_program';
const SKILL = 'term_skill_short';

let currentList: TermItem[] = [];
let infoText: string | null = null;

const joined = (word: string, addition: string) =>
  `${word} / ${CurrentLanguage.stringTemplateParser(addition)}`;

/** The organisation's own words for modules, skills and the like, which replace the markers in texts. */
export class TerminologyHelper {
  static init(info: TerminologyInfo | null | undefined) {
    const key = CurrentLanguage.languageKey;
    // Without a word of its own, an organisation keeps the default one.
    currentList = readRecords(info?.[key] || info?.en || defaultTerms()).filter(
      ({ singularForm, pluralForm }) => singularForm || pluralForm,
    );
    const list = [
      ...currentList,
      ...TerminologyHelper.getAdditionalTerminologyItemsForTrainerSkillV2(
        entitlementSwitches.isTrainerSkillsViewV2Enabled,
      ),
    ];
    infoText = JSON.stringify(info && key in info ? { ...info, [key]: list } : (info ?? {}));
    // An organisation's list may leave out terms: then the default ones apply, not the last organisation's.
    TerminologyHelper.setTerminology([...defaultTerms(), ...list], info);
  }

  static setTerminology(list: TermItem[] | null | undefined, info?: TerminologyInfo | null) {
    termTable.add(list || info?.en || []);
  }

  static getTerminology = termTable.curateTerms;
  static curateTerms = termTable.curateTerms;
  static getSingularForm = termTable.getSingularForm;
  static getPluralForm = termTable.getPluralForm;
  static ensureTerminologyExists = termTable.ensureTerminologyExists;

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
