import { fileNames } from '../core/files/fileNames';
import {
  readList,
  readNumber,
  readNumeric,
  readRecord,
  readRecords,
  withNumbers,
} from '../core/lib/readValues';
import type { ServerRecord } from './ServerRecord';

export type SkillRecord = ServerRecord<Skill, { programCategoriesCount: number }>;

/** What corporate learners learn, with one learner's progress. */
export class Skill {
  static ErrorTypes = { ASSESSMENT_INPROGRESS: 'LSS_SKILLASSESSMENT_021' } as const;

  /** 0 for a skill that is not stored yet. */
  skillId: number;
  name: string;
  description: string;
  imageUrl: string;
  programCategoryId: number;
  programCategoryName: string;
  programId: number;
  programName: string;
  programDescription: string;
  modulesCount: number;
  skillMastersCount: number;
  learnersCount: number;
  moduleCountsList: any[];
  explorableModulesCount: number;
  peersAheadCount: number;
  peersCount: number;
  completionPercentage: number;
  competencyLevel: number;
  competencyLevels: { level: number; levelName: string }[];
  isSelfEnrolled: boolean;
  authorUserId: number;
  isAccessible: boolean;
  authorUserName: string;
  scores: Record<string, any>;
  isSkillPinned: boolean;
  previousSkillScore: number;
  currentSkillScore: number | null;
  /** The matching skill of the product's own library; none for a skill of the organisation's own. */
  korvalSkillId: number | null | undefined;
  toAllowSelfAssessment: boolean;
  assessmentType: any;
  status: any;
  assessmentId: any;
  showPinText = false;
  progress: Record<string, any> = {};
  careerSkillEnrolledOn: string | null | undefined;
  enrollmentType: number | null | undefined;

  constructor(given?: SkillRecord | null) {
    const record: SkillRecord = given ?? {};
    const score = readNumber(record.currentSkillScore, -1);
    this.skillId = record.skillId || 0;
    this.name = record.name || '';
    this.description = record.description || '';
    this.imageUrl = record.imageUrl || '';
    this.programCategoryId = record.programCategoryId || 0;
    this.programCategoryName = record.programCategoryName || '';
    this.programId = record.programId || 0;
    this.programName = record.programName || '';
    this.programDescription = record.programDescription || '';
    this.modulesCount = readNumber(record.modulesCount, 0);
    this.skillMastersCount = readNumber(record.skillMastersCount, 0);
    this.learnersCount = readNumber(record.learnersCount, 0);
    this.moduleCountsList = readList(record.moduleCountsList);
    this.explorableModulesCount = readNumber(record.explorableModulesCount, 0);
    this.peersAheadCount = readNumber(record.peersAheadCount, 0);
    this.peersCount = readNumber(record.peersCount, 0);
    this.completionPercentage = readNumber(record.completionPercentage, 0);
    this.competencyLevel = readNumber(record.competencyLevel, 0);
    this.competencyLevels = readRecords(record.competencyLevels).map((one) => withNumbers(one, ['level']));
    this.isSelfEnrolled = record.isSelfEnrolled === true;
    this.authorUserId = record.authorUserId || 0;
    this.isAccessible = record.isAccessible || false;
    this.authorUserName = record.authorUserName || '';
    this.scores = readRecord(record.scores);
    this.isSkillPinned = record.isSkillPinned || false;
    this.previousSkillScore = readNumber(record.previousSkillScore, 0);
    this.currentSkillScore = score >= 0 ? score : null;
    this.korvalSkillId = record.korvalSkillId;
    this.toAllowSelfAssessment = record.toAllowSelfAssessment || false;
    this.assessmentType = readNumeric(record.assessmentType);
    this.status = readNumeric(record.status);
    this.assessmentId = record.assessmentId;
    this.careerSkillEnrolledOn = record.careerSkillEnrolledOn;
    this.enrollmentType = readNumeric(record.enrollmentType);
  }

  get isNew() {
    return this.skillId === 0;
  }
  get posterImage() {
    return fileNames.getPosterImageUrl(this.imageUrl);
  }
  get thumbnailUrl() {
    return fileNames.getThumbnailUrl(this.imageUrl);
  }
  get completedModules() {
    return Math.round((this.modulesCount * this.completionPercentage) / 100);
  }
  get competencyLevelName() {
    return this.competencyLevels.find(({ level }) => level === this.competencyLevel)?.levelName ?? '';
  }

  setSkillId(skillId: number) {
    this.skillId = skillId;
  }
  setName(name: string) {
    this.name = name;
  }
  setImageUrl(imageUrl: string) {
    this.imageUrl = imageUrl;
  }
}
