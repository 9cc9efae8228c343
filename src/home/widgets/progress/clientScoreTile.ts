import { AppHelper } from '../../../core/AppHelper';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { ClientScores } from './requests';
import type { ProgressTile } from './tiles';

/** The field by which that client tells its advisors, and the value that they have in it. */
const ADVISOR = { fieldId: 42, fieldValue: '13498' };

/** One score: what an advisor has reached, or how much anybody else has learned. */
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
