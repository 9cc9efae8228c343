/** "Employee Code" becomes "employeeCode". */
export const camelize = (text: string): string =>
  text
    .replace(/^\w|[A-Z]|\b\w/g, (letter, index) =>
      index === 0 ? letter.toLowerCase() : letter.toUpperCase(),
    )
    .replace(/\s+/g, '');
