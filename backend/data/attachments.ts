import type { Page } from './activities.ts';

interface SampleFile {
  attachmentId: number;
  /** With its extension. */
  name: string;
  /** The lines of a document's pages. */
  pages?: Page[];
  /** Place of the video's stream, if it exists as a stream, too. */
  stream?: string;
}

/** Files that seeded posts, comments and answers may carry, one of each kind. */
const sampleFiles: SampleFile[] = [
  {
    attachmentId: 7001,
    name: 'site-inspection.pdf',
    pages: [
      ['Site inspection', 'Walk the whole site before the first shift', 'Take a colleague with you'],
      ['What to look at', 'Ladders, ropes and harnesses', 'Cables that lie in the way', 'Exits'],
      ['If something is wrong', 'Close the area', 'Tell the site lead at once', 'Write it down'],
    ],
  },
  {
    attachmentId: 7002,
    name: 'toolbox-talk.pptx',
    pages: [
      ['Working at height', 'Five minutes before we start'],
      ['Three things today', 'Check your harness', 'Keep three points of contact', 'Stop in strong wind'],
    ],
  },
  { attachmentId: 7003, name: 'turbines.jpg' },
  { attachmentId: 7004, name: 'turbine.mp4', stream: 'stream/turbine.m3u8' },
  { attachmentId: 7005, name: 'melody.mp3' },
  { attachmentId: 7006, name: 'note.aac' },
];

export const sampleFile = (attachmentId: unknown) =>
  sampleFiles.find((one) => one.attachmentId === Number(attachmentId));

/** What the server lists for the viewers: a document's pages, or the file itself as its only page. */
export function pagesOf({ attachmentId, name, pages, stream }: SampleFile) {
  if (!pages) return [{ pageUrl: `{origin}/assets/media/${stream ?? name}` }];
  return pages.map((_, index) => ({
    pageUrl: `{origin}/assets/documents/${attachmentId}/page-${index + 1}.svg`,
    pageSize: { width: 960, height: 720 },
  }));
}

/** A sample file, as the records of posts and answers contain it. */
export function attachmentRecord(attachmentId: number) {
  const found = sampleFile(attachmentId);
  if (!found) throw new Error(`There is no sample file ${attachmentId}`);
  const { name, pages, stream } = found;
  return {
    attachmentId,
    fileName: name,
    fileUrl: `{origin}/assets/${pages ? `documents/${attachmentId}` : 'media'}/${name}`,
    fileExtension: name.slice(name.lastIndexOf('.') + 1),
    mediaServiceUrl: stream && `{origin}/assets/media/${stream}`,
    isDownloadable: true,
    convertedPagesInfo: pagesOf(found),
  };
}
