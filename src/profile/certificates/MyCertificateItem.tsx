import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { dayOf, issuerOf, type UserCertificate } from './UserCertificate';

interface MyCertificateItemProps {
  certificate: UserCertificate;
  /** The position in the list, which decides the card's colour. */
  index: number;
  navigation: Navigation;
  horizontal: boolean;
}

/** A card for one of the learner's certificates. */
export const MyCertificateItem = memo(function MyCertificateItem(props: MyCertificateItemProps) {
  const { certificate, index, navigation, horizontal } = props;
  const { courseAccreditationName: title } = certificate;
  const { module } = CurrentLanguage.Language;
  const details = [
    { label: module.issuedBy, value: issuerOf(certificate), lines: 2 },
    { label: module.issuedOn, value: dayOf(certificate.issuedOn), lines: 2 },
    { label: module.validTill, value: dayOf(certificate.validUntil), lines: 2 },
  ];
  return (
    <Touchable
      disabled={!certificate.certificatePDFUrl}
      onPress={() =>
        navigateToScreen(navigation, RouteNames.MY_CERTIFICATE_VIEW, {
          key: RouteNames.MY_CERTIFICATE_VIEW,
          title,
          certificate,
        })
      }
      style={[styles.card, horizontal && styles.inStrip]}
      testID={`certificate-${certificate.userCertificateId}`}
    >
      <View style={[styles.band, { backgroundColor: AppHelper.getBackgroundColorByIndex(index) }]}>
        <AppText type={TextType.BOLD} numberOfLines={3} style={styles.title}>
          {title}
        </AppText>
      </View>
      <View style={styles.details}>
        {details
          .filter(({ value }) => value)
          .map(({ label, value, lines }) => (
            <AppText key={label} type={TextType.XSNORMAL} numberOfLines={lines} style={styles.detail}>
              {`${label} `}
              <AppText type={TextType.XSSEMIBOLD}>{value}</AppText>
            </AppText>
          ))}
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, minHeight: 216 },
  inStrip: { width: 200 },
  band: {
    minHeight: 110,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 12,
    borderTopStartRadius: 10,
    borderTopEndRadius: 10,
  },
  title: { textAlign: 'center', color: Theme.WHITE },
  details: { gap: 4, padding: 12 },
  detail: { color: Theme.TEXTCOLORTWO },
});
