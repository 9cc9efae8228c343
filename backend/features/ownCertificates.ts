import type { Account } from '../data/accounts.ts';
import { completedOn, learnerOf, modulesOf } from '../learning.ts';
import { isCertified } from '../records.ts';
import { badRequest, file, notAllowed, notFound, route } from '../router.ts';
import { newId, seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { certificateAddress } from './certificates.ts';

interface Certificate {
  userCertificateId: number;
  courseAccreditationName: string;
  issuingAuthority: string;
  issuedOn: string;
  validUntil: string;
  certificateImageUrl: string;
  certificatePDFUrl: string;
}

const uploaded = seeded(() => new Map<number, Certificate[]>());
/** Uploaded pictures by certificate id. */
const pictures = seeded(() => new Map<number, Buffer>());
const uploadsOf = (me: Account) => uploaded.now.get(me.userId) ?? [];

const YEARS_VALID = 2;

/** Certificates for completed modules. Some of them expire. */
export const earnedCertificatesOf = (me: Account): Certificate[] =>
  modulesOf(me)
    .filter((one) => learnerOf(me).enrolments.has(one.moduleId) && isCertified(one, me))
    .flatMap((module) => {
      const issuedOn = completedOn(module, me);
      if (!issuedOn) return [];
      const { moduleId, name } = module;
      const end = new Date(issuedOn);
      end.setFullYear(end.getFullYear() + YEARS_VALID);
      const address = certificateAddress(name, me);
      return {
        userCertificateId: moduleId,
        courseAccreditationName: name,
        issuingAuthority: 'korval-platform',
        issuedOn,
        validUntil: moduleId % 3 === 0 ? end.toISOString() : '',
        certificateImageUrl: `${address}.jpg`,
        certificatePDFUrl: `${address}.pdf`,
      };
    });

/** Certificates that people earned here, and those that they add from elsewhere. */
export const ownCertificateRoutes = [
  memberRoute('GET', '/main/api/user/getCertificatesForUser', ({ query }, me) => {
    const from = Date.parse(query.get('fromTimePeriod') ?? '') || 0;
    const to = Date.parse(query.get('toTimePeriod') ?? '') || Number.POSITIVE_INFINITY;
    const userCertificates = [...uploadsOf(me), ...earnedCertificatesOf(me)].filter(({ issuedOn }) => {
      const time = Date.parse(issuedOn);
      return from <= time && time <= to;
    });
    return { userCertificates, totalCount: userCertificates.length };
  }),
  memberRoute('GET', '/main/api/user/getAccreditationInformation', () => ({
    accreditationTags: ['First aid at sea', 'Working at height', 'Crane operator'],
    issuingAuthorityTags: ['Harbour school Hamburg', 'Red Cross', 'Esbjerg Maritime Academy'],
  })),
  memberRoute('POST', '/main/api/user/saveUserCertificate', ({ body }, me) => {
    if (Number(body.userId) !== me.userId) throw notAllowed();
    const { courseAccreditationName, issuingAuthority, issuedOn, validUntil, certificateImageUrl } = body;
    if (!courseAccreditationName || !issuingAuthority || !issuedOn || !certificateImageUrl) {
      throw badRequest('The certificate is not complete.');
    }
    const userCertificateId = newId();
    pictures.now.set(userCertificateId, Buffer.from(certificateImageUrl, 'base64'));
    const address = `{origin}/assets/own-certificates/${userCertificateId}`;
    const certificate: Certificate = {
      userCertificateId,
      courseAccreditationName,
      issuingAuthority,
      issuedOn,
      validUntil,
      certificateImageUrl: address,
      certificatePDFUrl: address,
    };
    uploaded.now.set(me.userId, [certificate, ...uploadsOf(me)]);
    return { status: true };
  }),
  route('GET', '/assets/own-certificates/:id', ({ params }) => {
    const picture = pictures.now.get(Number(params.id));
    if (!picture) throw notFound('This certificate');
    return file('image/jpeg', picture);
  }),
];
