/** Kinds of rows in the profile's form. */
export const InputType = { NORMAL: 1, DROPDOWN: 2, PASSWORD: 3 } as const;
export type InputType = (typeof InputType)[keyof typeof InputType];

export interface AllowedValue {
  listItemId: number;
  listItemValue: string;
}

/** One row of the profile's form. */
export interface InputConfig {
  id: string | number;
  label: string;
  value: string;
  type?: InputType;
  mandatory?: boolean;
  /** The row can never be edited, whatever the organisation allows. */
  disabled?: boolean;
  hidden?: boolean;
  autoCorrect?: boolean;
  autoCapitalize?: 'none' | 'words';
  keyboardType?: 'default' | 'email-address' | 'phone-pad';
  /** The chosen `listItemId` of a list; "" for none. */
  selectedValue?: number | string;
  dropDownValues?: AllowedValue[];
}
