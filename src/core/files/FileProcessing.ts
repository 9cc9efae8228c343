import { fileIcons } from './fileIcons';

const DOCUMENTS = ['ppt', 'pptx', 'pdf', 'doc', 'docx'];
const VIDEOS = ['mp4', 'webm', 'mov', 'm3u8'];
const AUDIOS = ['mp3', 'aac'];
const IMAGES = ['png', 'jpg', 'gif', 'jpeg', 'heic'];

const isOneOf =
  (extensions: string[]) =>
  (extension?: string | null): boolean =>
    extensions.includes(extension?.toLowerCase() ?? '');

export const FileProcessing = {
  SupportedDocumentFileExtensions: DOCUMENTS,
  SupportedVideoFileExtensions: VIDEOS,
  SupportedAudioFileExtensions: AUDIOS,
  SupportedImageFileExtensions: IMAGES,
  SupportedYouTubeVideo: ['youtube'],

  /** The server's numbers for what an uploaded file belongs to. */
  FileContextTypes: {
    ACTIVITY: 1,
    BUZZ: 2,
    ASSIGNMENT_QUESTION: 3,
    ASSIGNMENT_RESPONSE: 4,
    BUZZ_COMMENT_ATTACHMENT: 5,
    ASSIGNMENT_ATTACHMENT: 6,
    PROFILE_PICTURE: 12,
    FILE_ATTACHMENT: 14,
    CHAT_ATTACHMENT: 17,
    OJT_QUESTION_REFERENCE: 18,
    OJT_RESPONSE_PROOF: 19,
    OJT_PROOF: 20,
    EVALUATION_RESPONSE_ATTACHMENT: 22,
  } as const,

  isDocumentFile: isOneOf(DOCUMENTS),
  isVideoFile: isOneOf(VIDEOS),
  isAudioFile: isOneOf(AUDIOS),
  isImageFile: isOneOf(IMAGES),
  isHeicImageFile: (mimeType?: string | null): boolean => mimeType === 'image/heic',

  getIconBasedOnFileType(extension: string) {
    if (FileProcessing.isVideoFile(extension)) return 'playSVG';
    if (FileProcessing.isAudioFile(extension)) return 'micSVG';
    return fileIcons.getSVGDocumentTypeExtension(extension);
  },
};
