import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useHiddenRetry } from '../../ui/lists/useHiddenRetry';
import { useLoad } from '../../ui/lists/useLoad';
import { checkIfManagerAssigned } from '../skillRequests';

/** Whether the learner has a manager who can assess them; only loaded if cards offer assessments. */
export function useManagerAssigned(): boolean {
  const { isLXPGrowthEnabled, isLXPProEnabled } = ApplicationSettingsHelper;
  const isEnabled = Boolean(isLXPGrowthEnabled && !isLXPProEnabled);
  const load = useLoad({ key: ['managerAssigned'], load: checkIfManagerAssigned, isEnabled });
  useHiddenRetry(load);
  return load.data === true;
}
