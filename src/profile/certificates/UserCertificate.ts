import { AppHelper } from '../../core/AppHelper';
import { isEmptyDate } from '../../core/dates/isEmptyDate';
import { dateText } from '../../models/dateText';
import type { SortOrder } from '../../ui/filters/sortKeys';

/** A certificate that the learner holds, from the platform or from elsewhere. */
export interface UserCertificate {
  userCertificateId: number;
  /** The course or accreditation that it certifies. */
  courseAccreditationName: string;
  issuingAuthority: string;
  issuedOn?: string | null;
  validUntil?: string | null;
  certificateImageUrl: string;
  certificatePDFUrl?: string | null;
}

export type CertificateSort = 'issuingAuthority' | 'issuedOn' | 'validUntil' | 'courseAccreditationName';

const OWN_PLATFORM = 'korval-platform';

/** Certificates of the platform itself show the organisation as the issuer. */
export const issuerOf = ({ issuingAuthority }: UserCertificate): string =>
  issuingAuthority === OWN_PLATFORM
    ? AppHelper.getAppUser().getUserCertificateIssuingAuthority()
    : issuingAuthority;

export const dayOf = (date?: string | Date | null) => dateText(date, 'MMM Do, YYYY');

/** In ascending order, certificates without a value come last. */
export function sortCertificates(certificates: UserCertificate[], by: CertificateSort, order: SortOrder) {
  const sign = order === 'asc' ? 1 : -1;
  return [...certificates].sort((first, second) => {
    const [one, other] = [first[by], second[by]].map((value) => (isEmptyDate(value) ? '\uffff' : value!));
    if (one === other) return 0;
    return one < other ? -sign : sign;
  });
}
