import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../../core/notices';
import { showFailureBriefly } from '../../../core/showFailure';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { clipboard } from '../../../platform/clipboard';
import { markPlace } from '../../../shell/navigation/markPlace';
import { openOutside } from '../../../ui/openOutside';
import { getPdfUrlForScorecard } from '../../dashboard/requests';

/** Opens the learner's scorecard as a PDF. If the device can't open it, its address is copied. */
export async function openScorecard(scoreCardType?: number): Promise<void> {
  const { share, peopleAnalytics } = CurrentLanguage.Language;
  const isStillHere = markPlace();
  const url = await getPdfUrlForScorecard(scoreCardType).catch(() => null);
  if (!isStillHere()) return;
  if (url && (await openOutside(url))) return;
  if (url && (await clipboard.copy(url))) {
    showSnackbar({ text: share.copyLinkSuccess, backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR });
  } else showFailureBriefly(peopleAnalytics.alert.reportUnavailable);
}
