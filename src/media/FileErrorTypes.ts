/** Why a pick gave no file. */
export const FileErrorTypes = { PICKERERROR: 0, FILEDOESNOTEXIST: 1, FILEPATHNOTAVAILABLE: 2 } as const;
