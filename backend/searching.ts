/** A record that can be searched for. */
export interface Entry<Record> {
  record: Record;
  name: string;
  /** Further texts in which the search looks for words. */
  texts: string[];
  /** Texts for queries that name their field, such as "tag:…" or "skill:…". */
  fields: { [field: string]: string[] };
  facets: { [facet: string]: FacetValue[] };
}

interface FacetValue {
  label: string;
  value: string | number;
}

interface FacetChoice {
  fieldName: string;
  options?: { value?: unknown }[];
}

/** Lower case and without accents, so that the search ignores both. */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().trim();

const fieldQuery = /^(tag|program|skill|partner|module|type):(.*)$/;

/** How well an entry fits the query. 0: not at all; a word in the name counts most. */
function rank<Record>({ name, texts, fields }: Entry<Record>, query: string): number {
  const [, field, wanted] = fieldQuery.exec(query) ?? [];
  if (field) return Number((fields[field] ?? []).some((text) => plain(text).includes(wanted.trim())));
  const title = plain(name);
  const rest = plain(texts.join(' '));
  const ranks = query.split(/\s+/).map((word) => {
    if (title.startsWith(word)) return 4;
    if (title.includes(word)) return 3;
    return Number(rest.includes(word));
  });
  return ranks.includes(0) ? 0 : ranks.reduce((sum, one) => sum + one, 0);
}

/** The entries that contain every word of the text, the best match first. */
export function findEntries<Record>(entries: Entry<Record>[], text: unknown): Entry<Record>[] {
  const query = plain(String(text ?? ''));
  if (!query) return entries;
  return entries
    .map((entry) => ({ entry, rank: rank(entry, query) }))
    .filter((one) => one.rank > 0)
    .sort((first, second) => second.rank - first.rank)
    .map(({ entry }) => entry);
}

/** Whether an entry has one of the values chosen for a facet. Without chosen values, nothing fits. */
const fits = <Record>({ facets }: Entry<Record>, { fieldName, options = [] }: FacetChoice) =>
  (facets[fieldName] ?? []).some(({ value }) =>
    options.some((option) => String(option.value) === String(value)),
  );

const choicesIn = (filters: unknown): FacetChoice[] =>
  Array.isArray(filters) ? filters.filter((filter) => typeof filter?.fieldName === 'string') : [];

export const narrow = <Record>(entries: Entry<Record>[], filters: unknown): Entry<Record>[] =>
  entries.filter((entry) => choicesIn(filters).every((choice) => fits(entry, choice)));

/** The values of some facets, each with its number of results under the filters for the other facets. */
export function countFacets<Record>(entries: Entry<Record>[], filters: unknown, names: string[]) {
  return names.flatMap((fieldName) => {
    const others = choicesIn(filters).filter((choice) => choice.fieldName !== fieldName);
    const options = new Map<string | number, FacetValue & { count: number }>();
    for (const { facets } of narrow(entries, others)) {
      for (const { label, value } of facets[fieldName] ?? []) {
        const option = options.get(value) ?? { label, value, count: 0 };
        option.count += 1;
        options.set(value, option);
      }
    }
    return options.size === 0 ? [] : { fieldName, options: [...options.values()] };
  });
}
