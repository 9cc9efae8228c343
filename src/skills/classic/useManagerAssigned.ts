import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { retryOf } from '../../ui/lists/retryOf';
import { useLoad } from '../../ui/lists/useLoad';
import { useRetryOnReturn } from '../../ui/lists/useRetryOnReturn';
import { checkIfManagerAssigned } from '../skillRequests';

/** Whether the learner has a manager who can assess them; only loaded if cards offer assessments. */
export function useManagerAssigned(): boolean {
  const { isLXPGrowthEnabled, isLXPProEnabled } = ApplicationSettingsHelper;
  const isEnabled = Boolean(isLXPGrowthEnabled && !isLXPProEnabled);
  const load = useLoad({ key: ['managerAssigned'], load: checkIfManagerAssigned, isEnabled });
  useRetryOnReturn(retryOf(load));
  return load.data === true;
}
