import { AppHelper } from '../../core/AppHelper';
import { dayjs } from '../../core/dates/dayjs';
import { readNumber } from '../../core/lib/readValues';
import { creatingOnce } from '../../core/requests/creatingOnce';
import { getJson } from '../../core/requests/request';
import { sendCommand } from '../../core/requests/sendCommand';
import { ApiHelper } from '../../shell/links/ApiHelper';
import { checkAnswer } from '../../ui/lists/loads';
import type { UserCertificate } from './UserCertificate';

interface CertificatesReply {
  userCertificates?: UserCertificate[];
  totalCount?: number;
}

export async function getCertificatesForUser(fromTimePeriod?: string, toTimePeriod?: string) {
  const period = ApiHelper.buildTimePeriodQueryString(fromTimePeriod, toTimePeriod);
  const serviceUrl = AppHelper.getApiUrl(`api/user/getCertificatesForUser${period}`);
  // An empty reply means that the learner has no certificates.
  const reply = checkAnswer(await getJson<CertificatesReply | null>(serviceUrl));
  return {
    certificates: reply?.userCertificates ?? [],
    count: readNumber(reply?.totalCount, -1),
    serviceUrl,
  };
}

/** Suggestions for a certificate's name and issuer: what other learners have entered. */
export async function getAccreditationInformation() {
  const url = AppHelper.getApiUrl('api/user/getAccreditationInformation');
  const reply = await getJson<{ accreditationTags?: string[]; issuingAuthorityTags?: string[] } | null>(url);
  return {
    accreditationTags: reply?.accreditationTags ?? [],
    issuingAuthorityTags: reply?.issuingAuthorityTags ?? [],
  };
}

interface NewCertificate {
  issuingAuthority: string;
  courseAccreditationName: string;
  issuedOn: Date;
  validUntil: Date | null;
  /** Base64 text without the prefix of a data URL. */
  photo: string;
}

const createOnce = creatingOnce();

/** A time at which calendars show the picked day nearly everywhere, from Honolulu to Auckland. */
const timeOf = (day: Date) => new Date(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate(), 10, 30));

/** If the day is today, 10:30 UTC may still be ahead, but nothing is issued in the future. */
const timeOfIssue = (day: Date) => new Date(Math.min(timeOf(day).getTime(), Date.now()));

async function hasCertificate({ courseAccreditationName, issuingAuthority, issuedOn }: NewCertificate) {
  const { certificates } = await getCertificatesForUser();
  const isSame = (one: UserCertificate) =>
    one.courseAccreditationName === courseAccreditationName &&
    one.issuingAuthority === issuingAuthority &&
    dayjs.utc(one.issuedOn).isSame(timeOfIssue(issuedOn), 'day');
  return certificates.some(isSame) || undefined;
}

async function createCertificate({ photo, issuedOn, validUntil, ...names }: NewCertificate) {
  await sendCommand(AppHelper.getApiUrl('api/user/saveUserCertificate'), {
    userCertificateId: 0,
    userId: AppHelper.getAppUser().userId,
    ...names,
    issuedOn: timeOfIssue(issuedOn).toISOString(),
    validUntil: validUntil ? timeOf(validUntil).toISOString() : '',
    certificateImageUrl: photo,
  });
  return true;
}

export const saveUserCertificate = (certificate: NewCertificate) =>
  createOnce(
    certificate.courseAccreditationName,
    () => createCertificate(certificate),
    () => hasCertificate(certificate),
  );
