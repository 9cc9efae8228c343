import { AppHelper } from '../core/AppHelper';
import { readList, readRecords } from '../core/lib/readValues';

interface FieldListItem {
  listItemId: number;
  listItemValue: string;
}

export interface UserDefinedFieldRecord {
  fieldId?: number;
  fieldName?: string;
  fieldType?: string;
  isMandatory?: unknown;
  fieldValue?: string | number | null;
  values?: (string | number)[];
  allowedValues?: FieldListItem[];
}

const FieldTypes = { STRING: 'String', LIST: 'List' } as const;

const toId = (value: unknown) => Number.parseInt(String(value), 10);

/** A profile field that the organisation has defined, such as the department. */
export class UserDefinedField {
  static FieldTypes = FieldTypes;
  static getFormattedFieldKey = (fieldName: string): string => AppHelper.getFormattedFieldKey(fieldName);

  fieldId: number;
  fieldName: string;
  fieldType: string;
  isMandatory: boolean;
  fieldValue: string | number | null;
  /** Ids of the chosen list items, as numbers or texts. */
  values: (string | number)[];
  allowedValues: FieldListItem[];

  constructor(given?: UserDefinedFieldRecord | null) {
    const record = given ?? {};
    this.fieldId = record.fieldId || 0;
    this.fieldName = record.fieldName || '';
    this.fieldType = record.fieldType || FieldTypes.STRING;
    this.isMandatory = record.isMandatory === true;
    this.fieldValue = record.fieldValue || null;
    this.values = readList(record.values);
    this.allowedValues = readRecords(record.allowedValues);
  }

  isListType() {
    return this.fieldType.toLowerCase() === FieldTypes.LIST.toLowerCase();
  }
  get getListItemValueObjects(): FieldListItem[] {
    const ids = this.values.map(toId);
    return this.allowedValues.filter(({ listItemId }) => ids.includes(listItemId));
  }
  /** Without `value`, returns the list item that the field is set to. */
  getAllowedValueObject(value?: string | number | null): FieldListItem | undefined {
    const id = toId(value || this.fieldValue);
    return this.allowedValues.find(({ listItemId }) => listItemId === id);
  }
}
