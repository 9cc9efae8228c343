import { AppHelper } from '../../../core/AppHelper';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { ClientScores } from './requests';
import type { ProgressTile } from './tiles';

/** The profile field that marks this client's advisors, and its value for them. */
const ADVISOR = { fieldId: 42, fieldValue: '13498' };

/**
 * The tile with one client's own score: the advisory score for advisors, the learning score for everybody
 * else.
 */
export function clientScoreTile({ AdvisoryScore = 0, LQScore = 0 }: ClientScores): ProgressTile[] {
  const fields: (typeof ADVISOR)[] = AppHelper.getAppUser().organizationalMetaDataFields ?? [];
  const isAdvisor = fields.some(
    ({ fieldId, fieldValue }) => fieldId === ADVISOR.fieldId && fieldValue === ADVISOR.fieldValue,
  );
  const [key, title, count] = isAdvisor
    ? ['advisoryScore', 'Advisory Score', AdvisoryScore]
    : ['lqScore', 'LQ Score', LQScore];
  return count > 0 ? [{ key, title, count, isCount: true, icon: ImageAssets.time2SVG }] : [];
}
