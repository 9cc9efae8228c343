import { httpClient } from '../requests/httpClient';
import { session } from '../session/session';
import { MicroServiceUtil } from './MicroServiceUtil';
import { setModularMonolithApiList } from './modularRouting';

export async function fetchModularMonolithConfig(): Promise<void> {
  const token = session.retrieveUserToken();
  let list: unknown = [];
  try {
    const address = MicroServiceUtil.MicroServiceApis?.FEATURE_FLAG;
    if (address) {
      const reply = await httpClient.request({
        url: `${address}?V=${Date.now()}`,
        headers: { accept: 'application/json', accessToken: token },
      });
      if (reply.ok) list = reply.json();
    }
  } catch {
    list = [];
  }
  // If somebody else has signed in since, this list may belong to another organisation's servers.
  if (token !== session.retrieveUserToken()) return;
  await setModularMonolithApiList(list);
}
