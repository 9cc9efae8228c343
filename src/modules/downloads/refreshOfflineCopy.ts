import { AppHelper } from '../../core/AppHelper';
import { readRecord } from '../../core/lib/readValues';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { logFailure } from '../../models/logFailure';
import type { LearnerModule } from '../../models/module/LearnerModule';

/**
 * Updates the record of a downloaded module from a list. The copy keeps its own activities: lists come without
 * them, and they show whether the module has changed since it was downloaded.
 */
export async function refreshOfflineCopy({ moduleId, moduleData }: LearnerModule): Promise<void> {
  try {
    const { userName } = AppHelper.getAppUser();
    const copy = await OfflineHelper.retrieveModuleData(userName, moduleId);
    if (!copy) return;
    const { activities } = readRecord(copy.moduleData);
    await OfflineHelper.persistModuleData(userName, { ...moduleData, activities });
  } catch (failure) {
    logFailure('Offline copy', failure);
  }
}
