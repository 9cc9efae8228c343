import { File } from 'node:buffer';
import { badRequest } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { keepFile, readForm, removeUpload } from './uploads.ts';

const Status = { NOT_STARTED: 1, IN_PROGRESS: 2, COMPLETED: 3 } as const;
const PAGES = 3;

/** Turns an uploaded document into pages: each status request finds one more page done. */
export const documentParser = [
  memberRoute('POST', '/main/api/documentParser/Upload', async (call, me) => {
    const part = (await readForm(call)).get('file');
    if (!(part instanceof File)) throw badRequest('The document is missing.');
    const record = {
      contextId: call.headers.contextid,
      contextType: call.headers.contexttype,
      attachmentId: await keepFile(part, me),
      fileName: part.name,
      conversationStatus: Status.NOT_STARTED,
      noOfPages: PAGES,
      isConversionRequired: /\.(pdf|docx?|pptx?)$/i.test(part.name),
    };
    return { message: JSON.stringify(record) };
  }),
  memberRoute('POST', '/main/api/documentParser/getStatus', ({ body }) => {
    const pagesConverted = Math.min(Number(body.pagesConverted ?? 0) + 1, PAGES);
    const conversationStatus = pagesConverted < PAGES ? Status.IN_PROGRESS : Status.COMPLETED;
    return { ...body, pagesConverted, conversationStatus };
  }),
  memberRoute('POST', '/main/api/documentParser/abortFileProcessingOperation', ({ body }, me) => {
    removeUpload(me, body.attachmentId);
    return {};
  }),
];
