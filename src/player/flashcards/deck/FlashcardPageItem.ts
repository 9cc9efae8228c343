import { parseJson } from '../../../core/lib/parseJson';
import { readNumber } from '../../../core/lib/readValues';

const TYPE = { TEXT: 1, IMAGE: 2, VIDEO: 3, AUDIO: 4 } as const;

export interface FlashcardItemContent {
  htmlContent?: string;
  /** For questions: whether the item is part of the question or of an option. */
  type?: 'question' | 'option';
  /** The option's key. For questions with pairs, the source and its destination have the same group. */
  group?: string;
  matchEntityType?: 'source' | 'target';
  thumbnailConsumableUrl?: string;
  isVertical?: boolean;
}

export interface FlashcardPageItemRecord {
  pageItemId?: number;
  itemSequence?: number;
  itemType?: number;
  /** An object, or its JSON text. */
  itemContent?: FlashcardItemContent | string | null;
  isNew?: boolean;
  itemMediaResource?: string;
  consumableMediaResourceUrl?: string;
}

/** A text, picture, video or sound on a card. Don't rename its fields: they are part of saved answers. */
export class FlashcardPageItem {
  static TYPE = TYPE;

  readonly pageItemId: number;
  readonly itemSequence: number;
  readonly itemType: number | undefined;
  readonly itemContent: FlashcardItemContent | null;
  readonly isNew: boolean;
  readonly itemMediaResource: string;
  readonly consumableMediaResourceUrl: string;

  constructor(record: FlashcardPageItemRecord = {}) {
    const { itemContent } = record;
    this.pageItemId = readNumber(record.pageItemId, 0) || Date.now();
    this.itemSequence = readNumber(record.itemSequence, 0);
    this.itemType = readNumber(record.itemType, 0) || undefined;
    this.itemContent = (typeof itemContent === 'string' ? parseJson(itemContent) : itemContent) || null;
    this.isNew = record.isNew || false;
    this.itemMediaResource = record.itemMediaResource || '';
    this.consumableMediaResourceUrl = record.consumableMediaResourceUrl || '';
  }

  get imageUrl() {
    return this.consumableMediaResourceUrl;
  }
  get videoUrl() {
    return this.consumableMediaResourceUrl;
  }
  get audioUrl() {
    return this.consumableMediaResourceUrl;
  }
  get videoThumbnailUrl() {
    return this.itemContent?.thumbnailConsumableUrl || '';
  }
  isVertical() {
    return Boolean(this.itemContent?.isVertical);
  }
}
