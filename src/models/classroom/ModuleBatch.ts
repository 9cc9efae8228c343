import { readList, readNumber, readNumeric, readRecord, readRecords } from '../../core/lib/readValues';
import { States } from '../module/moduleTypes';
import { presentMembers } from '../presentMembers';
import { readDate } from '../readDate';
import type { ServerRecord } from '../ServerRecord';
import { temporaryId } from '../temporaryId';
import { ClassRoomParticipant, type ParticipantRecord } from './ClassRoomParticipant';
import { ClassRoomSession, type SessionRecord } from './ClassRoomSession';
import { getBatchAudienceMeta } from './getBatchAudienceMeta';

/** The `attendance` in a participant's log. */
const ParticipantAttendanceStatus = { PRESENT: 0, ABSENT: 1, UNMARKED: 2 } as const;
const FilterEnrolledStatus = { ALL: 1, ENROLLED: 2, OPEN_TO_ENROL: 3 } as const;

const SETTINGS = [
  'venue',
  'capacity',
  'waitlistCapacity',
  'allowWaitList',
  'allowedEnrollmentType',
  'registrationClosingDate',
  'costperlearner',
  'mincapacity',
  'isNominationBatch',
  'isUnenrollRestricted',
] as const;

export type BatchRecord = ServerRecord<
  ModuleBatch,
  {
    batchStartDate: string | Date;
    batchEndDate: string | Date;
    batchParticipants: ParticipantRecord[];
    batchInstructors: ParticipantRecord[];
    iltBatchSessions: SessionRecord[];
  }
>;

const dateOf = (value: unknown): Date | '' => readDate(value) ?? '';
const wholeNumber = (value: unknown) => Number.parseInt(String(value), 10) || 0;
const participants = (value: unknown) =>
  readRecords<ParticipantRecord>(value).map((record) => new ClassRoomParticipant(record));

/** A group that takes a classroom module together. */
export class ModuleBatch {
  static ParticipantAttendanceStatus = ParticipantAttendanceStatus;
  static FilterEnrolledStatus = FilterEnrolledStatus;

  batchId: number;
  moduleId: number;
  batchName: string;
  batchStartDate: Date | '';
  batchEndDate: Date | '';
  /** JSON text of the settings below. */
  batchMetaData: string;
  /** One of `Module.States`. */
  batchStatus: number;
  /** The `Module.ParticipantMode` of somebody who enrols now. */
  availableEnrollmentMode: number;
  batchParticipants: ClassRoomParticipant[];
  batchInstructors: ClassRoomParticipant[];
  isNew: boolean;
  attachments: any[];
  iltBatchSessions: ClassRoomSession[];

  allowWaitList = false;
  venue = '';
  waitlistCapacity: number | string = 0;
  capacity: number | string = 0;
  mincapacity: number | string = 1;
  /** 0 confirms at once, 1 leaves the seats to be allocated later. */
  allowedEnrollmentType = 0;
  registrationClosingDate = '';
  costperlearner = 0;
  isNominationBatch = false;
  isUnenrollRestricted = false;

  constructor(given?: BatchRecord | null) {
    const record: BatchRecord = given ?? {};
    this.batchId = readNumeric(record.batchId) || temporaryId();
    this.moduleId = record.moduleId || 0;
    this.batchName = record.batchName || '';
    this.batchStartDate = dateOf(record.batchStartDate);
    this.batchEndDate = dateOf(record.batchEndDate);
    this.batchMetaData = record.batchMetaData || '';
    this.batchStatus = readNumber(record.batchStatus, 0) || States.DRAFT;
    this.availableEnrollmentMode = readNumber(record.availableEnrollmentMode, 0);
    this.batchParticipants = participants(record.batchParticipants);
    this.batchInstructors = participants(record.batchInstructors);
    this.isNew = !record.batchId;
    this.attachments = readList(record.attachments);
    this.iltBatchSessions = readRecords(record.iltBatchSessions).map(
      (session) => new ClassRoomSession(session),
    );
    this.initialize();
  }

  initialize() {
    Object.assign(this, presentMembers(readRecord(this.batchMetaData), SETTINGS));
  }
  setBatchId(batchId: number) {
    this.batchId = batchId;
    this.isNew = false;
  }
  isBatchIsNominationBatch() {
    return this.isNominationBatch;
  }
  updatebatchCapacity(delta: number) {
    this.capacity = wholeNumber(this.capacity) + delta;
  }
  isCompleted() {
    return this.batchStatus === States.COMPLETED;
  }

  /** The people with this mode in this batch. In other batches of the module they may have another mode. */
  getParticipantsInMode(mode: number) {
    return this.batchParticipants.filter((participant) => {
      if (participant.batchId === this.batchId) return participant.participantMode === mode;
      return getBatchAudienceMeta(participant.metaInfo, this.batchId)?.participantMode === mode;
    });
  }

  getMetaInformationObject() {
    const settings = Object.fromEntries(SETTINGS.map((name) => [name, this[name]]));
    return {
      ...settings,
      capacity: wholeNumber(this.capacity),
      mincapacity: wholeNumber(this.mincapacity),
    } as Pick<ModuleBatch, (typeof SETTINGS)[number]>;
  }
}
