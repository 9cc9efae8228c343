import { openDatabase, type SqlDatabase } from '../../platform/sql';
import { LogHelper } from '../telemetry/LogHelper';

const FILE = 'korval_offline.db';

// User names and ids are unique only within an organisation, so every row also has the organisation
// (`dbPointer`). Ids are NUMERIC: callers pass them as numbers or texts and find the same row.
// Installed apps keep the tables that they have: a new column needs an `ALTER TABLE` as well, or every write to its
// table would fail there. Don't put it into `SCHEMA`, which runs at every start: from the second one on, it would fail,
// and the database would never open again. Run it in `open`, and only if `PRAGMA table_info` lacks the column.
const SCHEMA = `
CREATE TABLE IF NOT EXISTS ServiceResponses (
  userName TEXT NOT NULL, dbPointer TEXT NOT NULL, serviceUrl TEXT NOT NULL,
  responseText TEXT NOT NULL, updatedOn INTEGER NOT NULL,
  PRIMARY KEY (userName, dbPointer, serviceUrl)
);
CREATE TABLE IF NOT EXISTS ModuleDetails (
  userName TEXT NOT NULL, dbPointer TEXT NOT NULL, moduleId NUMERIC NOT NULL,
  moduleData TEXT NOT NULL, updatedOn INTEGER NOT NULL, fileUrls TEXT NOT NULL,
  PRIMARY KEY (userName, dbPointer, moduleId)
);
CREATE TABLE IF NOT EXISTS quizSavedData (
  id NUMERIC NOT NULL, userName TEXT NOT NULL, dbPointer TEXT NOT NULL,
  quizData TEXT NOT NULL, updatedOn INTEGER NOT NULL,
  PRIMARY KEY (userName, dbPointer, id)
);
CREATE TABLE IF NOT EXISTS quizSubmittedData (
  id NUMERIC NOT NULL, userName TEXT NOT NULL, dbPointer TEXT NOT NULL,
  participantStatus NUMERIC, questionAnswers TEXT NOT NULL, updatedOn INTEGER NOT NULL,
  PRIMARY KEY (userName, dbPointer, id)
);
CREATE TABLE IF NOT EXISTS PresistSyncData (
  id TEXT PRIMARY KEY NOT NULL, serviceUrl TEXT NOT NULL, userName TEXT NOT NULL, dbPointer TEXT NOT NULL,
  callType TEXT, dataToSave TEXT NOT NULL, updatedOn INTEGER NOT NULL
);
CREATE TABLE IF NOT EXISTS AnalyticsSyncData (
  id TEXT PRIMARY KEY NOT NULL, activityType NUMERIC, activityId NUMERIC, serviceUrl TEXT,
  userName TEXT NOT NULL, dbPointer TEXT NOT NULL, analyticsId NUMERIC,
  dataToSave TEXT NOT NULL, updatedOn INTEGER NOT NULL
);
CREATE TABLE IF NOT EXISTS FailedReplays (id TEXT PRIMARY KEY NOT NULL, count INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS CountsBeforeStart (id TEXT PRIMARY KEY NOT NULL, count INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS StartedAttempts (
  id NUMERIC NOT NULL, userName TEXT NOT NULL, dbPointer TEXT NOT NULL,
  countBefore INTEGER NOT NULL, attemptCount INTEGER,
  PRIMARY KEY (userName, dbPointer, id)
);
`;

let opening: Promise<SqlDatabase> | null = null;
let isOpen = false;

/** In browsers, the database takes a long time to load on a slow connection. */
export const isOfflineDatabaseOpen = () => isOpen;

async function open(isReplaced = false): Promise<SqlDatabase> {
  const database = await openDatabase(FILE);
  try {
    await database.exec(SCHEMA);
    return database;
  } catch (error) {
    const isDamaged = /file is not a database|disk image is malformed/.test(String(error));
    if (!isDamaged || isReplaced) {
      // Keep the file: it may contain unsent work. But close it: otherwise, a later try couldn't delete it.
      await database.close();
      throw error;
    }
    void LogHelper.logError({ error, errorMsg: String(error), componentName: 'OfflineHelper' });
    await database.deleteFile();
    return open(true);
  }
}

/** Opens the database once. After a failure, the next call tries again. */
export function openOfflineDatabase(): Promise<SqlDatabase> {
  opening ??= open().then(
    (database) => {
      isOpen = true;
      return database;
    },
    (error) => {
      opening = null;
      throw error;
    },
  );
  return opening;
}
