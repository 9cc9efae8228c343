/** What organisations note about their people: free text, or one of several values. */
export const UdfFieldTypes = { STRING: 'String', LIST: 'List' } as const;
