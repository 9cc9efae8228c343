import type { Account } from '../data/accounts.ts';
import { findModule, percentageOf } from '../learning.ts';
import { Refusal, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { mediaFile } from './attachments.ts';
import { certifiedJourney } from './journeys.ts';

function certifiedModule(moduleId: unknown, me: Account): string {
  const module = findModule(moduleId, me);
  if (percentageOf(module, me) < 100) {
    throw new Refusal(409, 'NOT_COMPLETED', 'Complete the module first.');
  }
  return module.name;
}

/** Without its ending: it is there as a picture and as a document. */
export const certificateAddress = (title: string, { firstName, lastName }: Account) =>
  `{origin}/assets/certificates/${`${title} ${firstName} ${lastName}`.replace(/\W+/g, '_')}`;

/** Certificates for what was completed. They all look the same here. */
export const certificateRoutes = [
  memberRoute('POST', '/main/api/admin/generateCertificateForUser', ({ query, body }, me) => {
    const isJourney = query.get('certificateType') === '3';
    const title = isJourney ? certifiedJourney(body.courseId, me) : certifiedModule(body.courseId, me);
    const address = certificateAddress(title, me);
    return { imagePath: `${address}.jpg?signature=${crypto.randomUUID()}`, pdfPath: `${address}.pdf` };
  }),
  route('GET', '/assets/certificates/:name', () => mediaFile('certificate.jpg')),
];
