import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { ActivityLoader } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useFreeOrientation } from '../../useFreeOrientation';
import { getWebLinkActivityDetails } from '../requests';
import { WebLinkLaunch } from './WebLinkLaunch';
import { WebLinkPage } from './WebLinkPage';

/** An outside page: inside the app, or in a browser where the organisation wants that. */
export function WebLinkActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  const Player = ApplicationSettingsHelper.openWebLinksInTabs ? WebLinkLaunch : WebLinkPage;
  return (
    <ActivityLoader player={props} load={getWebLinkActivityDetails} leavesAtOnce>
      {(open) => <Player {...props} {...open} key={open.details.analyticsId} />}
    </ActivityLoader>
  );
}
