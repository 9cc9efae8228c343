import { readRecord } from '../../core/lib/readValues';
import { presentMembers } from '../presentMembers';
import type { ServerRecord } from '../ServerRecord';
import { temporaryId } from '../temporaryId';

export type SessionRecord = ServerRecord<ClassRoomSession>;

interface LiveProviderDetail {
  providerType?: number;
  providerMeetingId?: string;
  /** JSON text */
  mappingMetaData?: string;
}

interface InputEvent {
  nativeEvent?: { text?: string };
  target?: any;
}

const textOf = ({ nativeEvent, target }: InputEvent): string => nativeEvent?.text ?? target?.value ?? '';

/** One session of a classroom batch. */
export class ClassRoomSession {
  moduleId: number;
  moduleSessionRecordId: number;
  sessionStartDate: string;
  sessionEndDate: string;
  sessionName: string;
  batchId: number;
  /** JSON text */
  iltBatchSessionMeta: string;
  additionalNote: string;
  /** The online meeting behind the session. */
  liveProviderDetail: LiveProviderDetail;
  isNew: boolean | undefined;
  joinUrl: string;

  constructor(given?: SessionRecord | null) {
    const record: SessionRecord = given ?? {};
    this.moduleId = record.moduleId || 0;
    this.moduleSessionRecordId = record.moduleSessionRecordId || temporaryId();
    this.sessionStartDate = record.sessionStartDate || '';
    this.sessionEndDate = record.sessionEndDate || '';
    this.sessionName = record.sessionName || '';
    this.batchId = record.batchId || 0;
    this.iltBatchSessionMeta = record.iltBatchSessionMeta || '';
    this.additionalNote = record.additionalNote || '';
    this.liveProviderDetail = readRecord(record.liveProviderDetail);
    this.isNew = record.moduleSessionRecordId ? false : (record.isNew ?? undefined);
    this.joinUrl = record.joinUrl || '';
    this.init();
  }

  init() {
    Object.assign(this, presentMembers(readRecord(this.iltBatchSessionMeta), ['additionalNote']));
  }
  setModuleSessionRecordId(id: number) {
    this.moduleSessionRecordId = id;
    this.isNew = false;
  }
  getSessionMetaData() {
    return { additionalNote: this.additionalNote };
  }
  setName(_field: unknown, event: InputEvent) {
    this.sessionName = textOf(event);
  }
  setNote(_field: unknown, event: InputEvent) {
    this.additionalNote = textOf(event);
  }
  setStartDate(_field: unknown, value: string) {
    this.sessionStartDate = value;
  }
  setEndDate(_field: unknown, value: string) {
    this.sessionEndDate = value;
  }

  getLiveProviderMeta(): Record<string, any> | undefined {
    const { mappingMetaData } = this.liveProviderDetail;
    return mappingMetaData ? readRecord(mappingMetaData) : undefined;
  }
  isProviderMeetingDelivered() {
    return (this.getProviderDeliveredDate() ?? null) !== null;
  }
  getProviderDeliveredDate(): string | null | undefined {
    return this.getLiveProviderMeta()?.sessionPresenterStartTime;
  }
}
