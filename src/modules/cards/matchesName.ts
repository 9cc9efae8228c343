/** A list's search looks for its text anywhere in the names. */
export const matchesName =
  (searchText: string) =>
  ({ name }: { name: string }) =>
    name.toLowerCase().includes(searchText.trim().toLowerCase());
