import type { Account } from './accounts.ts';

interface FieldDefinition {
  fieldId: number;
  fieldName: string;
  fieldType: 'List';
  isOnLeaderboard: boolean;
  allowedValues: Array<{ listItemId: number; listItemValue: string }>;
}

const field = (fieldId: number, fieldName: string, values: string[], isOnLeaderboard = true) => ({
  fieldId,
  fieldName,
  fieldType: 'List' as const,
  isOnLeaderboard,
  allowedValues: values.map((listItemValue, index) => ({ listItemId: index + 1, listItemValue })),
});

/** What organisations note about their people, each as a choice from a list. */
export const fieldDefinitions: FieldDefinition[] = [
  field(1, 'Business unit', ['Offshore service', 'Onshore service', 'Projects', 'Logistics']),
  field(2, 'Location', ['Hamburg', 'Esbjerg', 'Aberdeen']),
  field(3, 'Role', ['Employee', 'OSM'], false),
  field(4, 'Onboarding Status', ['Completed', 'In progress'], false),
];

const fieldsOf = (account: Account) =>
  fieldDefinitions.flatMap((definition) => {
    const fieldValue = account.fields[definition.fieldId];
    const choice = definition.allowedValues.find(({ listItemId }) => listItemId === fieldValue);
    return choice ? [{ ...definition, fieldValue, listItemValue: choice.listItemValue }] : [];
  });

export const userFieldsOf = (account: Account) =>
  fieldsOf(account).map(({ isOnLeaderboard, ...field }) => field);

/** Values of a person's fields by names such as "business_unit", as the app's terms and profiles use them. */
export const metaInformationOf = (account: Account) =>
  Object.fromEntries(
    fieldsOf(account)
      .filter(({ isOnLeaderboard }) => isOnLeaderboard)
      .map(({ fieldName, fieldValue }) => [fieldName.toLowerCase().replaceAll(' ', '_'), fieldValue]),
  );
