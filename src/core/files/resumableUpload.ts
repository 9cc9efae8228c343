import { downloadHeaders } from './downloadHeaders';
import { FileProcessing } from './FileProcessing';

interface ResumableChunkRequest {
  header: Record<string, string>;
  api: string;
  data: { name: string; data: string }[];
}

/** Encodes only characters that would break the query: the server expects all others as they are. */
const encodeQueryValue = (value: string) =>
  value.replace(/[\s+&#%]/g, (character) => encodeURIComponent(character));

/** The request that uploads one chunk, without the chunk itself. */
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
  // Only "resumableChunkSize" is the chunk's length: in the two other sizes the server expects the file's.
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
