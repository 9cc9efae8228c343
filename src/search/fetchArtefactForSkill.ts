import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getJson } from '../core/requests/request';
import { ArtifactModule } from '../models/module/ArtifactModule';
import { ARTIFACT_FILTER_FACET_KEYS } from '../ui/filters/filterKeys';
import { ModuleFilterHelper } from '../ui/filters/ModuleFilterHelper';
import type { ArtifactSearchReply } from './requests';

const { SOURCE, TYPE, PUBLISHED_ON, STATUS } = ARTIFACT_FILTER_FACET_KEYS;

/** The fields by which the learner's own content items are filtered on the device. */
export const filterKeys = [SOURCE, TYPE, PUBLISHED_ON, STATUS];

/** The content items of a skill in which the learner is enrolled, with filters derived from them. */
export async function fetchArtefactForSkill(skillId: number | string) {
  const serviceUrl = AppHelper.getApiUrl(`api/artifacts/enrolled?skillId=${urlPart(skillId)}`);
  const reply = await expectReply(getJson<ArtifactSearchReply | null>(serviceUrl));
  const results = reply.results ?? [];
  const items = results.map((record) => new ArtifactModule(record));
  // The status filter always has options, so leave out all filters if there are no items.
  const keys = items.length > 0 ? filterKeys : [];
  const filterFacets = ModuleFilterHelper.getFilterOptionsFromModules(items, keys).map((category) => ({
    ...category,
    fieldName: category.key,
  }));
  return { ...reply, results, filterFacets, totalRecordsCount: results.length };
}
