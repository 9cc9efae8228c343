import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../ui/lists/useReloadOnFocus';
import { checkRequestAvailableForManager } from './requests';

/** Whether any reportee is waiting for the manager's rating. Loaded again on each focus of the screen. */
export function useSkillMeasurementManager() {
  const { data, refresh } = useLoad({
    key: ['isRequestAvailableForManager', AppHelper.getAppUser().userId],
    load: checkRequestAvailableForManager,
    isEnabled: ApplicationSettingsHelper.isManagerAssesmentEnabled,
  });
  useReloadOnFocus(refresh);
  return { isRequestAvailableForManager: data === true };
}
