import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { checkIfManagerAssigned } from '../skillRequests';

/** Whether a manager can assess the learner, where cards offer an assessment at all. */
export function useManagerAssigned(): boolean {
  const { isLXPGrowthEnabled, isLXPProEnabled } = ApplicationSettingsHelper;
  const isEnabled = Boolean(isLXPGrowthEnabled && !isLXPProEnabled);
  return useLoad({ key: ['managerAssigned'], load: checkIfManagerAssigned, isEnabled }).data === true;
}
