/** Whether a name contains the search text anywhere, in capitals or not. */
export const matchesName =
  (searchText: string) =>
  ({ name }: { name: string }) =>
    name.toLowerCase().includes(searchText.trim().toLowerCase());
