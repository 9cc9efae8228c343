/** Reasons why picking a file gave none. */
export const FileErrorTypes = { PICKERERROR: 0, FILEDOESNOTEXIST: 1, FILEPATHNOTAVAILABLE: 2 } as const;
