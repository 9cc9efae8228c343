const ATTACHMENT_ICONS = {
  ppt: 'pptSVG',
  pptx: 'pptSVG',
  pdf: 'pdfSVG',
  xls: 'xlsSVG',
  xlsx: 'xlsSVG',
  zip: 'zipSVG',
  doc: 'doc2SVG',
  docx: 'doc2SVG',
} as const;

const DOCUMENT_ICONS = {
  ...ATTACHMENT_ICONS,
  doc: 'documentSlideSVG',
  docx: 'documentSlideSVG',
  png: 'photoThumbnailSVG',
  jpeg: 'photoThumbnailSVG',
  jpg: 'photoThumbnailSVG',
  mp3: 'mp3',
  wav: 'wav',
  aac: 'audio',
  flac: 'audio',
  wma: 'audio',
  mpeg: 'audio',
  mp4: 'videoSVG',
  mov: 'videoSVG',
  quicktime: 'videoSVG',
} as const;

const row = <Table extends object, Other>(table: Table, extension: string, other: Other) =>
  Object.hasOwn(table, extension) ? table[extension as keyof Table] : other;

/** Icons for file extensions, as keys of `ImageAssets`. */
export const fileIcons = {
  getFileIconFromExtension: (extension: string) => row(ATTACHMENT_ICONS, extension, 'appCrash' as const),
  getSVGDocumentTypeExtension: (extension?: string | null) =>
    row(DOCUMENT_ICONS, extension?.toLowerCase() ?? '', 'documentSlideSVG' as const),
};
