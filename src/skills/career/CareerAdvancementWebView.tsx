import { useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readText } from '../../core/lib/readValues';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { isStillOpen, leaveOnce } from '../../shell/navigation/closeScreensAbove';
import { AppHeader } from '../../shell/navigation/headers/AppHeader';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { viewportScript } from '../../webapps/pageScripts';
import { WebAppHost, type WebAppHostHandle, type WebAppMessage } from '../../webapps/WebAppHost';
import { CareerPathModal } from './CareerPathModal';

/** Keeps the page as a whole from scrolling; its parts scroll by themselves. */
const pageScript = `${viewportScript};
window.addEventListener('scroll', function () {
  window.scrollTo({ top: 0, left: 0, behavior: 'instant' });
})`;

/** Where a learner chooses a next role, and sees how ready they are for it. */
export function CareerAdvancementWebView({ navigation, route }: ScreenProps<'CAREER_ADVANCEMENT_WEB_VIEW'>) {
  const { careerRequestData, onClose } = route.params ?? {};
  const [isReadiness, setReadiness] = useState(false);
  const [canGoBack, setCanGoBack] = useState(false);
  const host = useRef<WebAppHostHandle>(null);
  const modal = useRef<ModalBoxHandle>(null);

  const isHomeOutdated = useRef(false);
  // Called only when this screen closes: right after a request, the server may still return the old state.
  const notifyHome = useCallback(() => {
    if (!isHomeOutdated.current) return;
    isHomeOutdated.current = false;
    fireRefreshEvents('changedRole');
  }, []);
  // For whatever else closes this screen, such as the back key.
  useEffect(() => notifyHome, [notifyHome]);

  const close = () =>
    leaveOnce(navigation, route.key, () => {
      // While this screen still covers the home: nobody should see its widgets disappear and load again.
      notifyHome();
      onClose?.();
    });
  const goBack = () => {
    setCanGoBack(false);
    if (!host.current?.goBack()) close();
  };

  const { careerProgression, roleReadiness } = CurrentLanguage.Language.mySkills;
  return (
    <View style={CommonStyles.flex}>
      <AppHeader navigation={{ goBack }} title={isReadiness ? roleReadiness : careerProgression} />
      <WebAppHost
        ref={host}
        service="LXP_SELF_SERVICE"
        hasHeader
        replies={{
          'growth-onboarding-data-request': () => ({
            type: 'user-career-data-response',
            msg: careerRequestData,
          }),
        }}
        handlers={{
          'upgradeSkill-iframe': () => setReadiness(false),
          'upskilling-iframe': () => {
            setReadiness(true);
            setCanGoBack(true);
          },
          'upskilling-request': () => {
            isHomeOutdated.current = true;
            modal.current?.open();
          },
          'view-chart': ({ data }: WebAppMessage) =>
            navigateToScreen(navigation, RouteNames.PDF_VIEWER, { url: readText(data) }),
          'lxpskillsservice-iframe-close': () => {
            // The page may ask twice.
            if (isStillOpen(navigation, route.key)) isHomeOutdated.current = true;
            close();
          },
        }}
        onClose={close}
        backKey="history"
        hasHistory={canGoBack}
        onPlaceChange={(place) => {
          setCanGoBack(place.canGoBack);
          if (!place.canGoBack) setReadiness(false);
        }}
        leavesNoCookies
        pageScript={pageScript}
        testID="career"
      />
      <CareerPathModal ref={modal} onClose={close} />
    </View>
  );
}
