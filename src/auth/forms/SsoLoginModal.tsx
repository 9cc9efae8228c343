import type { RefObject } from 'react';
import { BackHandler } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import type { Navigation } from '../../core/Navigation';
import { showFailure } from '../../core/showFailure';
import type { LoginDetails } from '../../shell/store/reducers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { WebPage } from '../../ui/WebPage';
import { SignOnSheet } from '../SignOnSheet';
import type { SignInRequest } from '../types';
import { SsoMessageTypes } from './SsoMessageTypes';

interface SsoLoginModalProps {
  ssoUrl: string;
  forwardedRef: RefObject<ModalBoxHandle | null>;
  loginDetails: LoginDetails;
  navigation: Navigation;
  onClose: () => void;
  authenticatedUser: (request: SignInRequest, navigation: Navigation) => void;
  updateState: (fields: Partial<LoginDetails>) => void;
  isReviewVersion: boolean;
}

/**
 * Shows a sign-on page over the organisation's sign-in page. The message that the page posts at its end signs
 * the person in.
 */
export function SsoLoginModal(props: SsoLoginModalProps) {
  const { ssoUrl, forwardedRef, onClose, navigation, isReviewVersion } = props;

  const proceedLogin = (fields: SignInRequest, isAutoLogin = false) => {
    if (isAutoLogin) props.updateState({ isAutoLogin: true });
    const request: SignInRequest = {
      ...fields,
      uniqueID: Date.now(),
      referrer: '',
      isFromMobile: true,
      navigation,
      isReviewVersion,
      isGuestLogin: props.loginDetails.isGuestLogin,
    };
    props.authenticatedUser(request, navigation);
  };

  const onMessage = (text: string) => {
    const message = parseJson(text);
    switch (message?.type) {
      case SsoMessageTypes.KORVAL_AUTH_TOKEN:
        onClose();
        proceedLogin({ stringParameter: message.authToken }, true);
        break;
      case SsoMessageTypes.KORVAL_REGISTER_CLOSE:
        if (message.error) showFailure(String(message.error));
        onClose();
        break;
      case SsoMessageTypes.KORVAL_LOGIN:
        onClose();
        proceedLogin({ username: message.username, password: message.password });
        break;
      case SsoMessageTypes.KORVAL_OAUTHCODE:
        onClose();
        proceedLogin({ oAuthToken: message.token });
        break;
      case SsoMessageTypes.KORVAL_EXIT:
        BackHandler.exitApp();
    }
  };

  return (
    <SignOnSheet ref={forwardedRef} onBack={onClose} onClosed={onClose}>
      {ssoUrl !== '' && (
        <WebPage
          url={ssoUrl}
          isPrivate
          onMessage={onMessage}
          // A sign-on may end at another host than it began, so messages of whichever page is shown count.
          messageOrigins="shown"
          onWindowClosed={onClose}
          loadingText={CurrentLanguage.Language.common.fetchingView.loadingText}
          errorText={CurrentLanguage.Language.common.emptyView.somethingIsBroken}
          testID="sso-page"
        />
      )}
    </SignOnSheet>
  );
}
