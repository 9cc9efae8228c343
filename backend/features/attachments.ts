import { readFileSync } from 'node:fs';
import { pagesOf, sampleFile } from '../data/attachments.ts';
import { slide } from '../data/covers.ts';
import { type Call, file, notAllowed, notFound, type Reply, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { simplePdf } from '../web/simplePdf.ts';
import { uploadedFile } from './uploads.ts';

const types: Record<string, string> = {
  mp4: 'video/mp4',
  m3u8: 'application/vnd.apple.mpegurl',
  mp3: 'audio/mpeg',
  aac: 'audio/aac',
  jpg: 'image/jpeg',
};

/** Serves the sample videos, pictures and sounds of `data/media`. */
export function mediaFile(name: string): Reply {
  const type = types[name.slice(name.lastIndexOf('.') + 1)];
  if (!type || !/^(stream\/)?[\w-]+\.\w+$/.test(name)) throw notFound('This file');
  try {
    return file(type, readFileSync(new URL(`../data/media/${name}`, import.meta.url)));
  } catch {
    throw notFound('This file');
  }
}

function wholeFile(attachmentId: string): Reply {
  const found = sampleFile(attachmentId);
  const uploaded = uploadedFile(attachmentId);
  if (uploaded) return uploaded.send();
  if (!found) throw notFound('This attachment');
  return found.pages ? file('application/pdf', simplePdf(found.pages)) : mediaFile(found.name);
}

const listPages = ({ params }: Call<'id'>) => {
  const found = sampleFile(params.id);
  const uploaded = uploadedFile(params.id);
  if (uploaded) return [{ pageUrl: uploaded.address }];
  if (!found) throw notFound('This attachment');
  return pagesOf(found);
};

/** What the app's viewers show, and the same files to download. */
export const attachments = [
  memberRoute('GET', '/main/api/buzz/getBuzzPostAttachmentPages/:id', listPages),
  memberRoute('GET', '/main/api/assignment/getAttachmentPages/:id', listPages),
  memberRoute('GET', '/main/api/:kind/downloadAttachment/:id/:dbPointer/:userId', ({ params }, me) => {
    if (Number(params.userId) !== me.userId) throw notAllowed();
    return wholeFile(params.id);
  }),

  route('GET', '/assets/media/for-viewers/:name', ({ params, headers }) => {
    if (!headers.cookie?.includes('session=open')) throw notAllowed();
    return mediaFile(params.name);
  }),
  route('GET', '/assets/media/*', ({ params }) => mediaFile(params.rest)),
  // One video stands in for all videos of module themes: for launches and celebrations, on every platform.
  route('GET', '/assets/module-themes/*', () => mediaFile('theme.mp4')),
  // Any video will do for the one that explains the skill scores.
  route('GET', '/assets/vantemorassetspublic/appassets/korvalproductassets/korval-skill-scores.mp4', () =>
    mediaFile('turbine.mp4'),
  ),
  route('GET', '/assets/documents/:id/:name', ({ params }) => {
    const number = Number(params.name.match(/^page-(\d+)\.svg$/)?.[1]);
    const pages = sampleFile(params.id)?.pages ?? [];
    const page = pages[number - 1];
    return page ? file('image/svg+xml', slide(page, number, pages.length)) : wholeFile(params.id);
  }),
];
