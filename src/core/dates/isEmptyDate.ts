/** Servers send the year 1 for a missing date. The date library would read such a text as the year 1901. */
export const isEmptyDate = (date: unknown) => !date || String(date).startsWith('0001-01-01');
