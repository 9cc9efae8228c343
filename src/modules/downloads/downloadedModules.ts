import { AppHelper } from '../../core/AppHelper';
import { readRecord } from '../../core/lib/readValues';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { LearnerModule } from '../../models/module/LearnerModule';

/** The modules that the signed-in user has downloaded to this device. Unreadable copies are left out. */
export async function downloadedModules(): Promise<LearnerModule[]> {
  const copies = await OfflineHelper.retrieveModuleDataForUser(AppHelper.getAppUser().userName);
  return copies
    .map(({ moduleData }) => new LearnerModule(readRecord(moduleData)))
    .filter(({ moduleId }) => moduleId > 0);
}
