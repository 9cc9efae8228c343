import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { parseJson } from '../../../core/lib/parseJson';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { deviceInfo } from '../../../platform/device';
import { isComputer } from '../../../platform/isComputer';
import { isWebLink } from '../../../shell/links/webLinks';
import { isOtherSite } from '../../../ui/isOtherSite';
import { ActivityLoader } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useFreeOrientation } from '../../useFreeOrientation';
import { getWebLinkActivityDetails, type WebLinkDetails } from '../requests';
import { WebLinkLaunch } from './WebLinkLaunch';
import { WebLinkPage } from './WebLinkPage';

/**
 * Whether this is a document that can't be shown in the app: Android's web view saves it and stays white, and
 * browsers on phones embed only a PDF's first page.
 */
function isUnshownDocument(url: string) {
  const extension = SimpleFileHelper.getFileExtensionFromSharableUrl(url.split('#', 1)[0]).toLowerCase();
  if (PlatformHelper.isAndroidApp()) return SimpleFileHelper.isDocumentType(extension);
  return deviceInfo.isBrowser && !isComputer() && extension === 'pdf';
}

/** Phones show no insecure pages in the app, except for those of a back end for development. */
const isRefused = (url: string) => !deviceInfo.isBrowser && /^http:/i.test(url) && !isWebLink(url);

const opensOutside = ({ metaInformation }: WebLinkDetails) => {
  const url = String(parseJson(metaInformation)?.url);
  const { openWebLinksInTabs } = ApplicationSettingsHelper;
  return openWebLinksInTabs || isUnshownDocument(url) || isRefused(url) || isOtherSite(url);
};

/** A web page that opens in the app, or in a browser if the organisation wants that. */
export function WebLinkActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  return (
    <ActivityLoader player={props} load={getWebLinkActivityDetails} leavesAtOnce>
      {(open) => {
        const Player = opensOutside(open.details) ? WebLinkLaunch : WebLinkPage;
        return <Player {...props} {...open} key={open.details.analyticsId} />;
      }}
    </ActivityLoader>
  );
}
