import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Activity } from '../../models/activity/Activity';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { SCROLL_DIRECTION } from '../activityLayout';
import { ActivityFooter } from '../frame/ActivityFooter';
import { ActivityHeader } from '../frame/ActivityHeader';
import { ActivityOptionSheet } from '../frame/ActivityOptionSheet';
import { useCompletion } from '../useCompletion';
import { DocumentSwiper } from './DocumentSwiper';
import { type ReadingProps, useReading } from './useReading';

const HEADER_STAYS = 3000;

/**
 * Shows the header on the first page, and hides it some seconds after the reader has turned to another one.
 */
function useHeaderOfFirstPage(page: number) {
  const [isShown, setIsShown] = useState(true);
  useEffect(() => {
    if (page === 0) {
      setIsShown(true);
      return;
    }
    const timer = setTimeout(() => setIsShown(false), HEADER_STAYS);
    return () => clearTimeout(timer);
  }, [page]);
  return [isShown, setIsShown] as const;
}

/** An open document: its pages between the header and the footer. */
export function DocumentReader(props: ReadingProps) {
  const { details: document, moduleId, isHostedModule, leaving } = props;
  const sheet = useRef<ModalBoxHandle>(null);
  const { isComplete, completesNow, footer } = useCompletion({
    player: props,
    open: props,
    isComplete: document.isComplete,
    cumulativeTimeSpent: document.cumulativeTimeSpent,
    isDone: () => reading.isRead(),
  });
  const reading = useReading(props, completesNow);
  const { page } = reading;
  const [isHeaderShown, setIsHeaderShown] = useHeaderOfFirstPage(page);

  const download = () => {
    const fileName = `${document.activityName}.${document.extension}`;
    void Activity.downloadActivity(document.activityId, fileName, isHostedModule, moduleId);
  };

  const isLastPage = page === document.convertedPagesInfo.length - 1;
  const canGoOn = props.canAccessNextActivityWithRespectToRigidFlow
    ? reading.isWholeSeen
    : props.canShowFooterNavigation;
  return (
    <View style={styles.reader}>
      <ActivityHeader
        activityName={document.activityName || props.activityName}
        show={isHeaderShown}
        onBack={() => leaving.leave(props.onBack)}
        canShowProgress
        progress={isComplete ? 100 : reading.progress}
        canShowTranslate={Boolean(props.onTranslate)}
        onTranslate={props.onTranslate}
        activeLanguage={props.language}
        canShowOptions={document.isDownloadable}
        onOptions={() => sheet.current?.open()}
      />
      <DocumentSwiper
        pages={document.convertedPagesInfo}
        defaultIndex={reading.firstPage}
        onCardChanged={reading.turnTo}
        onPicture={reading.handlePicture}
        onTap={() => setIsHeaderShown(!isHeaderShown)}
        onScroll={([, direction]) => setIsHeaderShown(direction === SCROLL_DIRECTION.UP)}
      />
      <ActivityFooter {...footer} show={isLastPage && canGoOn} />
      {document.isDownloadable && (
        <ActivityOptionSheet
          forwardedRef={sheet}
          icon={ImageAssets.downloadSVG}
          label={CurrentLanguage.Language.header.download}
          onPress={download}
          testID="activity-download"
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  reader: { flex: 1, overflow: 'hidden' },
});
