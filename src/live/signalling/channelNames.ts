/** The channels of an organisation's live classes. */
export const organisationChannel = (dbPointer: string) => dbPointer.toLowerCase();
export const instructorChannel = (dbPointer: string) => `${organisationChannel(dbPointer)}instructor`;
export const classChannel = (dbPointer: string, sessionId: number | string) =>
  `vadorizezu.${organisationChannel(dbPointer)}${sessionId}`;

/** How others in a class address this participant. */
export const participantId = (dbPointer: string, userName: string) =>
  organisationChannel(dbPointer) + userName;
