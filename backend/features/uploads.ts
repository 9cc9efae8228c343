import { File } from 'node:buffer';
import type { Account } from '../data/accounts.ts';
import { badRequest, type Call, file, notAllowed, notFound, route } from '../router.ts';
import { newId, seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';

interface Upload {
  id: number;
  owner: number;
  name: string;
  type: string;
  size: number;
  chunks: Buffer[];
  isComplete: boolean;
  /** What the file belongs to, as "type id". */
  context?: string;
}

const MEBIBYTE = 1024 * 1024;

/** `arriving`: uploads under way, by owner and identifier; `stored`: files that are complete, by id. */
const store = seeded(() => ({
  arriving: new Map<string, Upload>(),
  stored: new Map<number, Upload>(),
  tokens: new Map<string, { owner: number; upload?: Upload }>(),
}));

const lengthOf = ({ chunks }: Upload) => chunks.reduce((total, chunk) => total + chunk.length, 0);

interface Form {
  get(name: string): string | File | null;
}

export async function readForm({ bytes, headers }: Call): Promise<Form> {
  const type = headers['content-type'] ?? '';
  try {
    const form = new Response(new Uint8Array(bytes), { headers: { 'Content-Type': type } });
    return (await form.formData()) as unknown as Form;
  } catch {
    throw badRequest('The upload is not a form.');
  }
}

/** Takes one chunk of a file. Returns the whole file after the last chunk, null before. */
async function receive(call: Call, me: Account, nominal: number): Promise<Upload | null> {
  const form = await readForm(call);
  const field = (name: string) => {
    const value = form.get(`resumable${name}`);
    if (value === null || value !== call.query.get(`resumable${name}`)) {
      throw badRequest(`The form and the address differ in ${name}.`);
    }
    return String(value);
  };
  const [number, length, total, count] = ['ChunkNumber', 'ChunkSize', 'TotalSize', 'TotalChunks'].map(
    (name) => Number(field(name)),
  );
  const identifier = field('Identifier');
  if (identifier !== call.headers.fileidentifier) throw badRequest('The file has two identifiers.');
  if (Number(field('CurrentChunkSize')) !== total || count !== Math.ceil(total / nominal)) {
    throw badRequest('The sizes do not fit together.');
  }
  const part = form.get('file');
  if (!(part instanceof File)) throw badRequest('The chunk is missing.');
  if (part.name !== field('Filename') || part.name !== field('RelativePath')) {
    throw badRequest('The file has two names.');
  }
  const chunk = Buffer.from(await part.arrayBuffer());
  if (chunk.length !== length || length !== Math.min(nominal, total - (number - 1) * nominal)) {
    throw badRequest('The chunk has the wrong length.');
  }

  const { arriving, stored } = store.now;
  const key = `${me.userId} ${identifier}`;
  // The first chunk restarts the upload: what was sent before an interruption is dropped.
  if (number === 1) {
    const [name, type] = [part.name, field('Type')];
    const id = newId();
    arriving.set(key, { id, owner: me.userId, name, type, size: total, chunks: [], isComplete: false });
  }
  const upload = arriving.get(key);
  if (!upload || upload.chunks.length !== number - 1) throw badRequest('This chunk is out of turn.');
  upload.chunks.push(chunk);
  if (number < count) return null;

  arriving.delete(key);
  if (lengthOf(upload) !== upload.size) throw badRequest('The file is not whole.');
  stored.set(upload.id, upload);
  return upload;
}

const addressOf = ({ id, name }: Upload) => `{origin}/assets/uploads/${id}/${encodeURIComponent(name)}`;

/** A file that has arrived, for the features whose posts and answers carry it. */
export function uploadedFile(id: unknown) {
  const upload = store.now.stored.get(Number(id));
  if (!upload?.isComplete) return null;
  return { owner: upload.owner, address: addressOf(upload), send: () => replyWith(upload) };
}

/** Stores a file that came in one piece, and returns its id. */
export async function keepFile(part: File, { userId }: Account): Promise<number> {
  const { name, size } = part;
  const chunks = [Buffer.from(await part.arrayBuffer())];
  const id = newId();
  store.now.stored.set(id, { id, owner: userId, name, type: '', size, chunks, isComplete: true });
  return id;
}

/** Attachments that somebody has uploaded for one thing, such as a question. */
export const uploadsFor = (me: Account, contextType: number, contextId: number) =>
  [...store.now.stored.values()]
    .filter(({ owner, context }) => owner === me.userId && context === `${contextType} ${contextId}`)
    .map((upload) => ({
      attachmentId: upload.id,
      fileUrl: addressOf(upload),
      fileExtension: upload.name.split('.').at(-1),
      attachmentMetaData: JSON.stringify({ fileName: upload.name }),
      isDownloadable: true,
    }));

export function removeUpload(me: Account, id: unknown): void {
  const upload = store.now.stored.get(Number(id));
  if (!upload) throw notFound('This file');
  if (upload.owner !== me.userId) throw notAllowed();
  store.now.stored.delete(upload.id);
}

const replyWith = ({ type, chunks }: Upload) =>
  file(type || 'application/octet-stream', Buffer.concat(chunks));

function complete(upload: Upload | undefined, { body }: Call, me: Account) {
  if (!upload) throw notFound('This file');
  if (upload.owner !== me.userId) throw notAllowed();
  const { contextId = 0, contextType = 0 } = body;
  Object.assign(upload, { isComplete: true, context: `${contextType} ${contextId}` });
  return {
    contextId,
    contextType,
    attachmentId: upload.id,
    fileName: upload.name,
    url: addressOf(upload),
    consumableUrl: addressOf(upload),
    conversationStatus: 3,
  };
}

/** Files that come in chunks: each chunk is checked, and the whole file served as it came. */
export const uploads = [
  memberRoute('POST', '/svc/file-upload/api/fileUpload/Upload', async (call, me) => {
    const upload = await receive(call, me, MEBIBYTE);
    return upload ? { fileId: upload.id, fileName: upload.name } : {};
  }),
  memberRoute('POST', '/svc/file-upload/api/fileUpload/completeUpload', (call, me) =>
    complete(store.now.stored.get(Number(call.body.fileId)), call, me),
  ),

  memberRoute('POST', '/svc/coaching/api/video/upload/token', ({ body }, me) => {
    if (!body.fileName) throw badRequest('The film has no name.');
    const uploadToken = crypto.randomUUID();
    store.now.tokens.set(uploadToken, { owner: me.userId });
    return { uploadToken };
  }),
  memberRoute('POST', '/svc/video-upload/videos/multipart/upload', async (call, me) => {
    const token = store.now.tokens.get(String(call.headers['x-upload-token']));
    if (token?.owner !== me.userId) throw notAllowed();
    token.upload = (await receive(call, me, 5 * MEBIBYTE)) ?? undefined;
    return {};
  }),
  memberRoute('POST', '/svc/coaching/api/video/upload/complete', (call, me) =>
    complete(store.now.tokens.get(String(call.body.uploadToken))?.upload, call, me),
  ),

  route('GET', '/assets/uploads/:id/:name', ({ params }) => {
    const upload = store.now.stored.get(Number(params.id));
    if (!upload?.isComplete || upload.name !== params.name) throw notFound('This file');
    return replyWith(upload);
  }),
];
