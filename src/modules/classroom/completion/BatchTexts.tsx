import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { linesFor } from '../../../ui/textScale';
import { formatBatchDates } from '../batchDates';
import type { BatchToComplete } from '../ClassroomBatchApi';

/** Name and dates of a batch that waits for its completion. */
export function BatchTexts({ batch }: { batch: BatchToComplete }) {
  const { classroom } = CurrentLanguage.Language;
  const style = { color: CurrentTheme.Theme.TEXTCOLORSIX };
  const dates = formatBatchDates(classroom.batchDate, batch.batchStartDate, batch.batchEndDate);
  return (
    <>
      {batch.batchName ? (
        <AppText type={TextType.SNORMAL} numberOfLines={linesFor(1)} style={style}>
          {fillTerms(classroom.batchName, { name: batch.batchName })}
        </AppText>
      ) : null}
      <AppText type={TextType.SNORMAL} numberOfLines={linesFor(2)} style={style}>
        {`${fillTerms(classroom.batchTime)} ${dates}`}
      </AppText>
    </>
  );
}
