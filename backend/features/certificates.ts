import { findModule, percentageOf } from '../learning.ts';
import { Refusal, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { mediaFile } from './attachments.ts';

/** Certificates for what was completed. They all look the same here. */
export const certificateRoutes = [
  memberRoute('POST', '/main/api/admin/generateCertificateForUser', ({ body }, me) => {
    const module = findModule(body.courseId, me);
    if (percentageOf(module, me) < 100) {
      throw new Refusal(409, 'NOT_COMPLETED', 'Complete the module first.');
    }
    const name = `${module.name} ${me.firstName} ${me.lastName}`.replace(/\W+/g, '_');
    const address = `{origin}/assets/certificates/${name}`;
    return { imagePath: `${address}.jpg?signature=${crypto.randomUUID()}`, pdfPath: `${address}.pdf` };
  }),
  route('GET', '/assets/certificates/:name', () => mediaFile('certificate.jpg')),
];
