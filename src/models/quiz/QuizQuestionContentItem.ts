import { readList } from '../../core/lib/readValues';
import type { ServerRecord } from '../ServerRecord';

/** The text of a question or of one option. */
export class QuizQuestionContentItem {
  /** Plain or rich text. */
  itemText: string;
  items: any[];
  // Only used while a question is edited: fields named "tr_…" are not stored.
  tr_optionId?: string;
  tr_isNew?: boolean;

  constructor(record?: ServerRecord<QuizQuestionContentItem> | null) {
    this.itemText = record?.itemText || '';
    this.items = readList(record?.items);
  }

  /** The class name in stored questions. */
  getConstructor() {
    return 'QuizQuestionContentItem';
  }
}
