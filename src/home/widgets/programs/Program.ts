import { AppHelper } from '../../../core/AppHelper';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { readNumber } from '../../../core/lib/readValues';
import type { ServerRecord } from '../../../models/ServerRecord';

export type ProgramRecord = ServerRecord<Program>;

/** A group of skills. */
export class Program {
  static DeliveryModels = { TEACHER_LED: 1, ONE_IS_TO_ONE: 2, ONLINE_EDU: 3 } as const;

  programId: number;
  name: string;
  imageUrl: string;
  skillCount: number;
  deliveryModel: number;
  programCategoryId: number;
  programCategoryName: string;
  authorUserId: number;
  isAccessible: boolean;
  /** The mean of the learner's skill scores, as a whole number; undefined when there are none. */
  programScore: string | undefined;

  constructor(record: ProgramRecord = {}) {
    this.programId = record.programId || 0;
    this.name = record.name || '';
    this.imageUrl = record.imageUrl as string;
    this.skillCount = readNumber(record.skillCount, 0);
    this.deliveryModel = readNumber(record.deliveryModel, 0);
    this.programCategoryId = record.programCategoryId || 0;
    this.programCategoryName = record.programCategoryName || '';
    this.authorUserId = record.authorUserId || 0;
    this.isAccessible = record.isAccessible || false;
  }

  static getProgramsMethodName(userContext: number): string | undefined {
    const { LEARNER, STUDENT } = AppHelper.UserContexts;
    const isLearning = userContext === LEARNER || userContext === STUDENT;
    return isLearning ? 'api/program/getProgramsForLearner' : undefined;
  }

  get posterImage() {
    return SimpleFileHelper.getPosterImageUrl(this.imageUrl);
  }
  get thumbnailUrl() {
    return SimpleFileHelper.getThumbnailUrl(this.imageUrl);
  }

  isNew() {
    return this.programId === 0;
  }
  setProgramId(programId: number) {
    this.programId = programId;
  }
  setProgramCategoryID(programCategoryId: number) {
    this.programCategoryId = programCategoryId;
  }
  setName(name: string) {
    this.name = name;
  }
  setImageUrl(imageUrl: string) {
    this.imageUrl = imageUrl;
  }
}
