import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readList, readNumber, readNumeric } from '../../core/lib/readValues';
import { BuzzPostActionContextTypes, type ShareData } from '../buzz/buzzTypes';
import { ViewSource } from '../recommendations/ViewSource';
import { LearnerModule } from './LearnerModule';
import { ModuleTypes } from './moduleTypes';

const ArtifactType = { VIDEO: 'video', ARTICLE: 'article', PODCAST: 'podcast' } as const;

/** A content item as the search service stores it. */
export interface ArtifactRecord {
  id?: number | string;
  title?: string;
  description?: string | null;
  summary?: string;
  image_url?: string;
  video_id?: string;
  url?: string;
  source?: string;
  sourceImageUrl?: string | null;
  type?: string;
  skills?: string[] | null;
  isEnrolled?: boolean;
  isCompleted?: boolean;
  content_raw?: string;
  content?: string;
  content_length?: number;
  rating?: number;
  /** In seconds, like the next three fields. */
  duration?: number;
  estimatedDurationInSecs?: number;
  lastPlayedDuration?: number;
  timeSpent?: number;
  published_date?: string;
}

/** A single video, article or podcast, in the form of a learner's module. */
export class ArtifactModule extends LearnerModule {
  static ViewSource = ViewSource;
  static ArtifactType = ArtifactType;

  skills: string[];
  artifactType: string | never[];
  type: string | undefined;
  isCompletedAlready: boolean | undefined;
  content_raw: string | undefined;
  source: string | undefined;
  /** -1 for none. */
  rating: number;
  totalRating = 5;
  summary: string | undefined;
  highlights: Record<string, any> = {};
  duration: number;
  contentLength: number | undefined;
  publishedOn: string | undefined;
  estimatedDurationInSecs: number | undefined;
  lastPlayedDuration: number;
  timeSpent: number;

  /** `sourceImages` holds the logos of the sources, where a reply lists them apart. */
  constructor(given?: ArtifactRecord | null, sourceImages?: Record<string, string> | null) {
    const record: ArtifactRecord = given ?? {};
    super(record);
    // The ids of content items are strings.
    this.moduleId = record.id as number;
    this.name = record.title as string;
    this.description = record.description || record.summary || '';
    this.moduleImageUrl = record.image_url as string;
    this.enrollmentUrl = (record.type === ArtifactType.VIDEO ? record.video_id : record.url) as string;
    this.moduleTypeImageUrl =
      record.sourceImageUrl || ArtifactModule.getSourceImageUrl(record.source, sourceImages);
    this.moduleType = ModuleTypes.ARTIFACT;
    this.skills = readList(record.skills);
    this.artifactType = record.type || [];
    this.type = record.type;
    this.isEnrolledAlready = record.isEnrolled as boolean;
    this.isCompletedAlready = record.isCompleted;
    this.content_raw = record.content_raw || record.content;
    this.source = record.source;
    this.rating = readNumber(record.rating, 0) || -1;
    this.summary = record.summary;
    this.duration = readNumber(record.duration, 0);
    this.contentLength = readNumeric(record.content_length);
    this.publishedOn = record.published_date;
    this.estimatedDurationInSecs = readNumeric(record.estimatedDurationInSecs);
    this.lastPlayedDuration = readNumber(record.lastPlayedDuration, 0);
    this.timeSpent = readNumber(record.timeSpent, 0);
  }

  static getSourceImageUrl(key?: string, images?: Record<string, string> | null): string | null {
    return (key && images?.[key]) || null;
  }

  /** Another name for `isCompletedAlready`, which filters read. */
  get isCompleted() {
    return this.isCompletedAlready;
  }
  set isCompleted(isCompleted: boolean | undefined) {
    this.isCompletedAlready = isCompleted;
  }

  isMappedToSkills() {
    return this.skills.length > 0;
  }
  getArtifactUrl() {
    return this.enrollmentUrl;
  }
  getPosterImage() {
    return this.moduleImageUrl;
  }
  isArticle() {
    return this.artifactType === ArtifactType.ARTICLE;
  }
  override getAssociatedSkills() {
    const [first = null, ...others] = this.skills;
    return { skillName: first, skillsCount: others.length };
  }
  getArtifactDurationInSeconds(): number {
    return this.isArticle() ? (this.estimatedDurationInSecs ?? 0) : this.duration;
  }
  getArtifactDurationInMinutes(): number {
    return Math.ceil(this.getArtifactDurationInSeconds() / 60);
  }

  get shareArtifactData(): ShareData {
    const artifactType = this.isArticle() ? ArtifactType.ARTICLE : ArtifactType.VIDEO;
    const { shareArtifact } = CurrentLanguage.Language.share;
    return {
      postContent: fillTerms(shareArtifact, { artifactType }),
      metaData: {
        actionContext: BuzzPostActionContextTypes.ARTIFACT,
        contextId: this.moduleId,
        actionUrl: this.sharableLink,
        contextMeta: {
          artifactType: this.artifactType as string,
          title: this.name,
          description: this.description,
          thumbnail: this.moduleImageUrl,
          sourceImageUrl: this.moduleTypeImageUrl,
        },
      },
    };
  }
}
