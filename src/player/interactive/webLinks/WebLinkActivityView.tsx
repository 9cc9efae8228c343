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

/** Phones' browsers draw no more than a PDF's first page within the app. */
const isCutShort = ({ metaInformation }: WebLinkDetails) =>
  deviceInfo.isBrowser &&
  !isComputer() &&
  SimpleFileHelper.getFileExtensionFromFileUrl(String(parseJson(metaInformation)?.url)) === 'pdf';

/** An outside page: inside the app, or in a browser where the organisation wants that. */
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
