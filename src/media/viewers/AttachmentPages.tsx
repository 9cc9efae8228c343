import type { ReactNode } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { session } from '../../core/session/session';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { type AttachmentPage, fetchAttachmentPages } from './requests';

interface AttachmentPagesProps {
  apiUrl: string;
  attachmentId: number | string;
  children: (pages: AttachmentPage[]) => ReactNode;
}

/** Loads the list of an attachment's pages for `children`. Made for the viewers' dark background. */
export function AttachmentPages({ apiUrl, attachmentId, children }: AttachmentPagesProps) {
  const load = useLoad({
    key: ['attachmentPages', apiUrl, attachmentId],
    load: () => fetchAttachmentPages(apiUrl, attachmentId),
  });
  const { common, loadingMask } = CurrentLanguage.Language;
  const showFailure = (text: string) => (
    <AppEmptyDataView
      showRetryButton
      onPressRetryButton={load.retry}
      icon={SvgAssets.pugVIEW}
      width={150}
      height={150}
      text={text}
      textStyle={styles.text}
    />
  );
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showData={() => children(load.data ?? [])}
      showFetchingMessage={() => <LoadingMask color={CurrentTheme.Theme.WHITE} style={styles.mask} />}
      showEmptyData={() => showFailure(common.emptyView.sorryWeAreLost)}
      showOfflineNotAvailableMessage={() =>
        showFailure(
          session.getOnlineStatus() ? common.emptyView.somethingIsBroken : loadingMask.offlineNotAvailable,
        )
      }
    />
  );
}

const styles = AppStyleSheet.create({
  mask: { width: '100%', backgroundColor: 'transparent' },
  text: { color: CurrentTheme.Theme.WHITE },
});
