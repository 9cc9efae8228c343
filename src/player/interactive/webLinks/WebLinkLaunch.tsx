import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { links } from '../../../platform/links';
import { AppBrowserHelper } from '../../../ui/AppBrowserHelper';
import { AppButton } from '../../../ui/AppButton';
import { useInsets } from '../../../ui/useInsets';
import { HEADER_HEIGHT } from '../../frame/ActivityHeader';
import { footerText } from '../../frame/footerText';
import { LaunchView } from '../LaunchView';
import { useWebLink, type WebLinkProps } from './useWebLink';
import { WebLinkHeader } from './WebLinkHeader';

const VISIT_TIME = 1500;
const FOOT = 40;

/**
 * Opens a link in Chrome if that is installed, otherwise in the system's browser. Chrome's own scheme
 * replaces "https://".
 */
async function openInBrowser(url: string) {
  const inChrome = `googlechromes://${url.replace('https://', '')}`;
  await links.open(url.startsWith('https://') && (await links.canOpen(inChrome)) ? inChrome : url);
}

/** A web link that opens in a browser. The learner comes back and completes it with a button here. */
export function WebLinkLaunch(props: WebLinkProps) {
  const { leaving } = props;
  const { top, bottom } = useInsets();
  const [hasVisited, setHasVisited] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const launch = () => {
    leaving.tracker.current?.startBrowserTimer();
    timer.current ??= setTimeout(() => setHasVisited(true), VISIT_TIME);
    const url = link.fillLink();
    if (PlatformHelper.isiOS()) void openInBrowser(url);
    else void AppBrowserHelper.openUrl(url, { toolbarColor: CurrentTheme.Theme.PRIMARYCOLOR });
  };
  const link = useWebLink(props, { isOutside: true, onStay: launch });
  const press = () => {
    leaving.tracker.current?.stopBrowserTimer();
    link.press();
  };

  const isDisabled = !hasVisited && !link.isComplete;
  return (
    <View style={[styles.player, { paddingTop: top + HEADER_HEIGHT, paddingBottom: bottom + FOOT }]}>
      <WebLinkHeader link={props} isShown isComplete={link.isComplete} />
      <LaunchView onLaunch={launch}>
        <AppButton
          buttonNeutral
          title={footerText(link.footer).text}
          disabled={isDisabled}
          textStyle={isDisabled && styles.disabled}
          onPress={press}
          testID="activity-next"
        />
      </LaunchView>
    </View>
  );
}

const styles = AppStyleSheet.create({
  player: { flex: 1 },
  disabled: { color: CurrentTheme.Theme.BLACK },
});
