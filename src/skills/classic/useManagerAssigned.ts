import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { checkIfManagerAssigned } from '../skillRequests';

/** Whether the learner has a manager who can assess them; only loaded if cards offer assessments. */
export function useManagerAssigned(): boolean {
  const { isLXPGrowthEnabled, isLXPProEnabled } = ApplicationSettingsHelper;
  const isEnabled = Boolean(isLXPGrowthEnabled && !isLXPProEnabled);
  return useLoad({ key: ['managerAssigned'], load: checkIfManagerAssigned, isEnabled }).data === true;
}
