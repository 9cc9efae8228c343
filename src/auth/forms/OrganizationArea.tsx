import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { clearOrganizationData } from '../login/organizationFlow';
import type { EditionLoginProps } from '../types';
import { LoginLink } from './LoginLink';
import { isSigningIn } from './loginRules';

interface OrganizationAreaProps extends Pick<EditionLoginProps, 'updateState'> {
  isOnDark?: boolean;
  /** The form for the address. */
  children: ReactNode;
}

const linkColor = (isOnDark?: boolean) =>
  isOnDark ? CurrentTheme.Theme.WHITE : CurrentTheme.Theme.PRIMARYCOLOR;

/** Whether people can go on to their organisation's own sign-in page. An app for a single client has no other. */
export const leadsToOrganizations = () =>
  !(AppHelper.isSwitchFromWhiteLabelApp() || AppHelper.isSpecific() || AppHelper.isInAppIntegration());

/**
 * Leads to the sign-in page of one's own organisation. An app that runs as an organisation's edition first
 * returns to its own edition.
 */
export function OrganizationLink({
  isOnDark,
  ...props
}: Pick<EditionLoginProps, 'loginDetails' | 'updateState'> & { isOnDark?: boolean }) {
  const isSwitched = AppHelper.isSwitchFromWhiteLabelApp();
  if (!isSwitched && !leadsToOrganizations()) return null;
  return (
    <LoginLink
      title={CurrentLanguage.Language.loginView.identifyOrganization}
      color={linkColor(isOnDark)}
      onPress={() => {
        if (isSigningIn(props)) return;
        if (isSwitched) {
          void clearOrganizationData();
          return;
        }
        // Clear the last failure's code: the same failure would otherwise not be announced again.
        props.updateState({ loginViewState: LoginViewStates.ORGANIZATION_LOGIN, failureCode: null });
      }}
      testID="organization-login"
    />
  );
}

/** Asks for the organisation's address in place of name and password. */
export const OrganizationArea = ({ updateState, isOnDark, children }: OrganizationAreaProps) => (
  <View style={styles.area}>
    {children}
    <LoginLink
      title={CurrentLanguage.Language.login.goBack}
      color={linkColor(isOnDark)}
      onPress={() => updateState({ loginViewState: LoginViewStates.NORMAL })}
      testID="organization-back"
    />
  </View>
);

const styles = AppStyleSheet.create({ area: { gap: 8 } });
