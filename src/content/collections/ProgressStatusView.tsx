import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppTag } from '../../ui/AppTag';
import { ContentCollection } from './ContentCollection';

/** A tag with the learner's progress in an item. */
export function ProgressStatusView({ status }: { status: number }) {
  const { common, module } = CurrentLanguage.Language;
  const { COMPLETED_TAG, COMPLETED_TEXT, IN_PROGRESS_TAG, IN_PROGRESS_TEXT } = CurrentTheme.Theme;
  const { NOT_STARTED_TAG, BLACK } = CurrentTheme.Theme;
  const looks: Record<number, [text: string, ground: string, color: string]> = {
    [ContentCollection.Status.COMPLETED]: [common.completedText, COMPLETED_TAG, COMPLETED_TEXT],
    [ContentCollection.Status.IN_PROGRESS]: [module.inProgress, IN_PROGRESS_TAG, IN_PROGRESS_TEXT],
  };
  const [text, ground, color] = looks[status] ?? [module.notStartedText, NOT_STARTED_TAG, BLACK];
  return (
    <AppTag
      text={text}
      textStyle={{ color }}
      ctrStyle={[styles.pill, { backgroundColor: ground }]}
      testID="progress-container"
    />
  );
}

const styles = AppStyleSheet.create({ pill: { alignSelf: 'flex-end' } });
