import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { TextType } from '../../ui/AppText';
import { LoginLink } from '../forms/LoginLink';
import { isFormHidden } from '../forms/loginRules';
import type { EditionLoginProps } from '../types';
import { hasPasswordForm } from '../waysIn';
import { IllustratedCredentials } from './IllustratedCredentials';
import { openSignOn } from './openSignOn';
import { SignOnButton } from './SignOnButton';
import { samlStart, signOnPage } from './signOnPages';

type Way = 'partnerForm' | 'partnerSignOn' | 'agencySignOn';

const choices = [
  { way: 'partnerForm', title: 'partnerLoginKREGERIndoGLOFAS' },
  { way: 'partnerSignOn', title: 'partnerLoginKREGERIndoKOUVAIRT' },
  { way: 'agencySignOn', title: 'agencyLoginKREGERIndo' },
] as const;

const otpPage = (query: string) => () => signOnPage(`kregerotp.html?${query}`);

const signOns = {
  partnerSignOn: [
    { title: 'agentLogin', page: () => samlStart(201) },
    { title: 'probationLogin', page: otpPage('origin=KREGERIndonesiaPD&type=PD'), returns: true },
    { title: 'staffLogin', page: () => samlStart(202) },
  ],
  agencySignOn: [
    { title: 'agentLogin', page: () => samlStart(173) },
    { title: 'probationLogin', page: otpPage('origin=KREGERIndonesia'), returns: true },
    { title: 'staffLogin', page: () => samlStart(178) },
  ],
} as const;

/** Asks for the person's role first: each role signs in differently. */
export function KregerIndonesiaLoginView(props: EditionLoginProps) {
  const [way, setWay] = useState<Way | null>(null);
  if (isFormHidden({ loginDetails: props.loginDetails })) return null;

  const { login, loginView } = CurrentLanguage.Language;
  const signOn = (page: string, returns: boolean) => {
    // When the sign-on page reports that it has finished, the choice of roles is shown again.
    if (returns) props.callBackRef.current = { redirect: () => setWay(null) };
    void openSignOn(props, page);
  };

  if (!way) {
    const offered = choices.filter((choice) => choice.way !== 'partnerForm' || hasPasswordForm(props, true));
    return (
      <View style={styles.column}>
        {offered.map((choice) => (
          <SignOnButton
            key={choice.way}
            title={loginView[choice.title]}
            type={TextType.MBOLD}
            numberOfLines={3}
            onPress={() => setWay(choice.way)}
            testID={choice.way}
          />
        ))}
      </View>
    );
  }
  return (
    <View style={styles.column}>
      {way === 'partnerForm' ? (
        <IllustratedCredentials {...props} userNameTitle={loginView.usernamePlaceholder} />
      ) : (
        signOns[way].map((row) => (
          <SignOnButton
            key={row.title}
            title={loginView[row.title]}
            onPress={() => signOn(row.page(), 'returns' in row)}
          />
        ))
      )}
      <LoginLink
        title={login.goBack}
        color={CurrentTheme.Theme.TEXTCOLOR}
        isUnderlined
        onPress={() => setWay(null)}
        testID="login-type-back"
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  column: { width: '100%', maxWidth: 400, alignSelf: 'center', gap: 16, padding: 20 },
});
