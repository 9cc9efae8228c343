import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getJson, postJson } from '../../core/requests/request';
import type { ClassSettings, SessionDetails } from '../session/liveClassTypes';
import { camelize } from './camelize';

interface ParsedSession {
  accessToken: string;
  appSettings: ClassSettings;
  userInfo: {
    participantUniqueName: string;
    userId: number;
    participantDisplayName: string;
    participantEmail: string;
    dbPointer: string;
  };
  sessionDetails: SessionDetails;
}

/** Asks the server who may join with a class link, and which class. */
export async function parseSession(sessionInfo: string) {
  const { accessToken, appSettings, userInfo, sessionDetails } = await postJson<ParsedSession>(
    AppHelper.getLiveApiUrl('api/account/parseSession'),
    { sessionInfoParamString: sessionInfo, uniqueId: Date.now() },
  );
  const appUser = {
    userName: userInfo.participantUniqueName,
    userId: userInfo.userId,
    firstName: userInfo.participantDisplayName,
    lastName: '',
    email: userInfo.participantEmail,
    dbPointer: userInfo.dbPointer,
  };
  return { accessToken, appSettings: appSettings ?? {}, appUser, sessionDetails };
}

/** The address of a module's live event. */
export async function getEventUrlOfModule(moduleId: number): Promise<string> {
  const reply = await getJson<{ presentUrl?: string } | null>(
    AppHelper.getApiUrl(`api/module/getLiveSessionUrl?moduleId=${urlPart(moduleId)}`),
  );
  return reply?.presentUrl ?? '';
}

/** The signed-in person's own fields, as live events know them. */
export async function getOwnFields(): Promise<Record<string, unknown>> {
  const serviceUrl = AppHelper.getApiUrl('api/user/getUDFOfUsers');
  const reply: unknown = await postJson(serviceUrl, [AppHelper.getAppUser().userId]);
  const [user] = readRecords(reply);
  const fields = readRecords(user?.userDefinedFields).filter(({ fieldName }) => fieldName);
  return Object.fromEntries(fields.map(({ fieldName, fieldValue }) => [camelize(fieldName), fieldValue]));
}
