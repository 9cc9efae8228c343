import { readNumber, readNumeric, readRecord, withNumbers } from '../../core/lib/readValues';
import { ParticipantMode } from '../module/moduleTypes';
import { presentMembers } from '../presentMembers';
import type { ServerRecord } from '../ServerRecord';

export type ParticipantRecord = ServerRecord<ClassRoomParticipant>;

/** A learner or instructor of a classroom batch. */
export class ClassRoomParticipant {
  moduleId: number;
  participantName: string;
  emailId: string;
  userName: string;
  participantId: number;
  /** JSON text of the enrolment in this batch and others. */
  metaInfo: string;
  enrollmentType: number | '' = '';
  participantMode: number | '' = '';
  webhookResponse: string | null = '';
  batchId: number | null | undefined;
  enrolledDate = '';
  /** JSON text */
  participationLog: string;
  /** One of `ModuleBatch.ParticipantAttendanceStatus`. */
  attendance = 0;
  comments = '';
  totalCount: number;
  isCompleted: boolean;
  mappingType: number;
  preModuleCompletionCount: number;
  postModuleCompletionCount: number;
  materialCompletionCount: number;

  constructor(given?: ParticipantRecord | null) {
    const record: ParticipantRecord = given ?? {};
    this.moduleId = readNumber(record.moduleId, 0);
    this.participantName = record.participantName || '';
    this.emailId = record.emailId || '';
    this.userName = record.userName || '';
    this.participantId = readNumber(record.participantId, 0);
    this.metaInfo = record.metaInfo || '';
    this.batchId = readNumeric(record.batchId);
    this.participationLog = record.participationLog || JSON.stringify({ attendance: 0, comments: '' });
    this.totalCount = readNumber(record.totalCount, 0);
    this.isCompleted = record.isCompleted || false;
    this.mappingType = readNumber(record.mappingType, 0);
    this.preModuleCompletionCount = readNumber(record.preModuleCompletionCount, 0);
    this.postModuleCompletionCount = readNumber(record.postModuleCompletionCount, 0);
    this.materialCompletionCount = readNumber(record.materialCompletionCount, 0);
    this.setMetaValues();
    this.setLogInfo();
  }

  setMetaValues() {
    const names = ['enrollmentType', 'participantMode', 'webhookResponse', 'batchId'];
    Object.assign(this, presentMembers(withNumbers(readRecord(this.metaInfo), ['batchId']), names));
  }
  setLogInfo() {
    Object.assign(this, presentMembers(readRecord(this.participationLog), ['attendance', 'comments']));
  }
  isConfirmed() {
    return this.participantMode === ParticipantMode.CONFIRMED;
  }
}
