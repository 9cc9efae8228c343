import { LearnerModule } from '../../models/module/LearnerModule';
import type { LiveSession } from '../LiveClassHelper';

export function liveModule(record: object): LearnerModule {
  const module = new LearnerModule({ ...record, moduleType: LearnerModule.ModuleTypes.LIVE });
  module.setLiveNow(true);
  return module;
}

/** A classroom session has no module: this makes one for the list. */
export function moduleOfSession({ liveSessionId, entityType, sessionName }: LiveSession): LearnerModule {
  const id = liveSessionId as number;
  const module = liveModule({ lessonId: id, moduleId: id, entityType, name: sessionName });
  module.setLiveNow(false);
  return module;
}
