import { AppHelper } from '../../core/AppHelper';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { postJson } from '../../core/requests/request';

interface FieldDefinition {
  fieldName: string;
  allowedValues?: { listItemId: number; listItemValue: string }[] | null;
}

const requestFields = (ids: number[]) =>
  postJson<FieldDefinition[] | null>(AppHelper.getApiUrl('api/admin/getUserDefinedFieldsbyIds'), ids);

/** The key "business_unit" belongs to the field "Business unit". */
const fieldNameOf = (key: string) => key.charAt(0).toUpperCase() + key.slice(1).replaceAll('_', ' ');

function displayValue(definitions: FieldDefinition[], key: string, value: unknown): string {
  const name = fieldNameOf(key);
  const choices = definitions.find(({ fieldName }) => fieldName === name)?.allowedValues;
  const id = Number.parseInt(String(value), 10);
  return choices?.find(({ listItemId }) => listItemId === id)?.listItemValue ?? '';
}

/**
 * Adds the readable value of each field that the organisation keeps about the user, under the field's key.
 * What the user has already stays: a field may be called "email".
 */
export async function addUserFields(user: Record<string, any>): Promise<void> {
  const entries = Object.entries(user.metaInformation ?? {}).filter(([key]) => !(key in user));
  if (entries.length === 0) return;
  const { leaderboardFields } = readRecord(user.getLeaderboardConfiguration());
  const ids = readRecords<{ fieldId: number }>(leaderboardFields).map(({ fieldId }) => fieldId);
  const definitions = (await requestFields(ids)) ?? [];
  for (const [key, value] of entries) user[key] = displayValue(definitions, key, value);
}
