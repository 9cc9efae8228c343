import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { deviceInfo } from '../../../platform/device';
import { isComputer } from '../../../platform/isComputer';
import { ActivityLoader } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useFreeOrientation } from '../../useFreeOrientation';
import { getWebLinkActivityDetails, type WebLinkDetails } from '../requests';
import { WebLinkLaunch } from './WebLinkLaunch';
import { WebLinkPage } from './WebLinkPage';

/** Whether this is a PDF that can't be shown in the app: browsers on phones embed only its first page. */
const isCutShort = ({ metaInformation }: WebLinkDetails) =>
  deviceInfo.isBrowser &&
  !isComputer() &&
  SimpleFileHelper.getFileExtensionFromFileUrl(String(parseJson(metaInformation)?.url)) === 'pdf';

/** A web page that opens in the app, or in a browser if the organisation wants that. */
export function WebLinkActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  return (
    <ActivityLoader player={props} load={getWebLinkActivityDetails} leavesAtOnce>
      {(open) => {
        const isOutside = ApplicationSettingsHelper.openWebLinksInTabs || isCutShort(open.details);
        const Player = isOutside ? WebLinkLaunch : WebLinkPage;
        return <Player {...props} {...open} key={open.details.analyticsId} />;
      }}
    </ActivityLoader>
  );
}
