import { withQuery } from '../../core/lib/withQuery';
import { readDate } from '../../models/readDate';
import { buildSettings } from '../../platform/buildSettings';
import { issuerOf, type UserCertificate } from './UserCertificate';

function yearAndMonth(date?: string | null): [number?, number?] {
  const day = readDate(date);
  return day ? [day.getFullYear(), day.getMonth() + 1] : [];
}

/** The address of LinkedIn's form to add the certificate to a profile. Unknown details are left out. */
export function getLinkedinAddCertificationUrl(certificate: UserCertificate): string {
  const [issueYear, issueMonth] = yearAndMonth(certificate.issuedOn);
  const [expirationYear, expirationMonth] = yearAndMonth(certificate.validUntil);
  const values = {
    startTask: 'CERTIFICATION_NAME',
    name: certificate.courseAccreditationName,
    organizationName: issuerOf(certificate),
    issueYear,
    issueMonth,
    expirationYear,
    expirationMonth,
    certUrl: certificate.certificateImageUrl,
    certId: certificate.userCertificateId,
  };
  const known = Object.entries(values).filter(
    ([, value]) => value !== undefined && value !== null && value !== '',
  );
  return withQuery(buildSettings.LINKEDIN_PROFILE_URL, Object.fromEntries(known));
}
