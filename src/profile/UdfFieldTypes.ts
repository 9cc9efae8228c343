/** The types of profile fields that organisations can define: free text, or one of several values. */
export const UdfFieldTypes = { STRING: 'String', LIST: 'List' } as const;
