import type { Account } from '../data/accounts.ts';
import type { Page } from '../data/activities.ts';
import { findModule, percentageOf } from '../learning.ts';
import { file, Refusal, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { simplePdf } from '../web/simplePdf.ts';
import { mediaFile } from './attachments.ts';
import { certifiedJourney } from './journeys.ts';

function certifiedModule(moduleId: unknown, me: Account): string {
  const module = findModule(moduleId, me);
  if (percentageOf(module, me) < 100) {
    throw new Refusal(409, 'NOT_COMPLETED', 'Complete the module first.');
  }
  return module.name;
}

/** The text of each certificate, by the name of its file. */
const issued = seeded(() => new Map<string, Page>());

/** The address without an extension: each certificate exists as .jpg and as .pdf. */
export function certificateAddress(title: string, { firstName, lastName }: Account): string {
  const person = `${firstName} ${lastName}`;
  const name = `${title} ${person}`.replace(/\W+/g, '_');
  issued.now.set(name, [person, 'has completed', title]);
  return `{origin}/assets/certificates/${name}`;
}

/** Certificates for completed modules and journeys. All have the same picture; the PDF has the names. */
export const certificateRoutes = [
  memberRoute('POST', '/main/api/admin/generateCertificateForUser', ({ query, body }, me) => {
    const isJourney = query.get('certificateType') === '3';
    const title = isJourney ? certifiedJourney(body.courseId, me) : certifiedModule(body.courseId, me);
    const address = certificateAddress(title, me);
    return { imagePath: `${address}.jpg?signature=${crypto.randomUUID()}`, pdfPath: `${address}.pdf` };
  }),
  route('GET', '/assets/certificates/:name', ({ params }) => {
    const page = issued.now.get(params.name.replace(/\.pdf$/, ''));
    return page ? file('application/pdf', simplePdf([page])) : mediaFile('certificate.jpg');
  }),
];
