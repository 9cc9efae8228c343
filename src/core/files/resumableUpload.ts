import { downloadHeaders } from './downloadHeaders';
import { FileProcessing } from './FileProcessing';

export interface ResumableChunkRequest {
  header: Record<string, string>;
  api: string;
  data: { name: string; data: string }[];
}

/** Only what would change the query: the server knows usual uploads by their exact address. */
const encodeQueryValue = (value: string) =>
  value.replace(/[\s+&#%]/g, (character) => encodeURIComponent(character));

/** All of one chunk's request but the file part. */
export function getResumableUploadInfo(
  totalSize: number,
  fileName: string,
  mimeType: string,
  chunkNumber: number,
  chunkLength: number,
  chunkCount: number,
  identifier: string,
  uploadToken: string,
  uploadUrl: string,
  isProfilePicture = false,
): ResumableChunkRequest {
  const { PROFILE_PICTURE, FILE_ATTACHMENT } = FileProcessing.FileContextTypes;
  // The server reads the chunk's own length from "ChunkSize" and expects the whole file's in both others.
  const data = Object.entries({
    resumableChunkNumber: chunkNumber,
    resumableChunkSize: chunkLength,
    resumableCurrentChunkSize: totalSize,
    resumableTotalSize: totalSize,
    resumableType: mimeType,
    resumableIdentifier: identifier,
    resumableFilename: fileName,
    resumableRelativePath: fileName,
    resumableTotalChunks: chunkCount,
  }).map(([name, value]) => ({ name, data: String(value) }));
  const { 'User-Agent': agent, ...session } = downloadHeaders(uploadUrl);
  return {
    header: {
      ...session,
      'Content-Type': 'multipart/form-data',
      'User-Agent': agent,
      contextId: '0',
      contextType: String(isProfilePicture ? PROFILE_PICTURE : FILE_ATTACHMENT),
      attachmentId: '0',
      fileIdentifier: identifier,
      'x-upload-token': uploadToken,
    },
    api: `${uploadUrl}?${data.map((field) => `${field.name}=${encodeQueryValue(field.data)}`).join('&')}`,
    data,
  };
}
