import { type RefObject, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { withQuery } from '../../core/lib/withQuery';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { buildSettings } from '../../platform/buildSettings';
import { loadable } from '../../shell/loadable';
import { TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { openLink } from '../../ui/openLink';
import { useBottomInset } from '../../ui/useBottomInset';
import { moreLogin } from '../login/moreLogin';
import { LoginLink } from './LoginLink';

// Loaded on demand, when the sheet opens.
const WebPage = loadable(async () => (await moreLogin()).WebPage);
const AppEmptyDataView = loadable(async () => (await moreLogin()).AppEmptyDataView);

interface CookieConsentSheetProps {
  ref: RefObject<ModalBoxHandle | null>;
  /** The organisation's id for cookie consent; empty when it has none. */
  cookieConsentDomainId?: string;
  onAccept: () => void;
  onReject: () => void;
}

const LINK_PAUSE = 1000;
const ACCEPTED = 'close-cookie-popup';
const REJECTED = 'reject-cookie-popup';

const pageAddress = () => `${buildSettings.ASSET_STORE_URL}/devoriruradizu/cookieconsent.html`;

const placeOf = (url: string) => {
  try {
    const { origin, pathname } = new URL(url);
    return origin + pathname;
  } catch {
    return null;
  }
};

const isConsentPage = (url: string) => placeOf(url) === placeOf(pageAddress());

/**
 * Asks people to accept the organisation's cookies. While the page shows no question, a link below it leads
 * back.
 */
export function CookieConsentSheet(props: CookieConsentSheetProps) {
  const { ref, cookieConsentDomainId = '', onAccept, onReject } = props;
  const [createdAt] = useState(Date.now);
  const [isAsking, setAsking] = useState(false);

  const leave = (answer: () => void) => {
    ref.current?.close();
    answer();
  };
  const handleMessage = (text: string) => {
    const type = parseJson(text)?.type;
    if (type === ACCEPTED) leave(onAccept);
    if (type === REJECTED) leave(onReject);
  };
  const decide = (next: string) => {
    if (isConsentPage(next)) return true;
    setTimeout(() => void openLink(next), LINK_PAUSE);
    return false;
  };

  return (
    <AppModalBox
      ref={ref}
      position="bottom"
      onClosed={() => setAsking(false)}
      style={[styles.sheet, { height: 400 + useBottomInset() }]}
    >
      {cookieConsentDomainId ? (
        <WebPage
          url={withQuery(pageAddress(), { cookieConsentDomainId, v: createdAt })}
          isPrivate
          onMessage={handleMessage}
          allowNavigation={decide}
          onPlaceChange={({ url, isLoading }) => setAsking(!isLoading && isConsentPage(url))}
          onError={() => setAsking(false)}
          testID="cookie-consent"
        />
      ) : (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.searchEmptyVIEW}
          width={40}
          height={40}
          text={CurrentLanguage.Language.login.domainIdMissing}
          textType={TextType.NORMAL}
          textStyle={styles.missing}
        />
      )}
      <View style={styles.foot}>
        {!isAsking && (
          <LoginLink
            title={CurrentLanguage.Language.login.goBack}
            onPress={() => leave(onReject)}
            testID="cookie-consent-back"
          />
        )}
      </View>
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  sheet: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 500,
    borderRadius: 10,
    overflow: 'hidden',
  },
  missing: { marginTop: 20 },
  foot: { height: 50, justifyContent: 'center' },
});
