import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { useInsets } from '../../media/useInsets';
import { Activity } from '../../models/activity/Activity';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { SCROLL_DIRECTION } from '../activityLayout';
import { ActivityFooter } from '../frame/ActivityFooter';
import { ActivityHeader } from '../frame/ActivityHeader';
import type { useLeaveActivity } from '../useLeaveActivity';
import type { DocumentActivity } from './DocumentActivity';
import { DocumentSwiper } from './DocumentSwiper';
import { useReading } from './useReading';

interface DocumentReaderProps extends ActivityPlayerProps {
  document: DocumentActivity;
  /** The language variant that is open. */
  variantActivityId: number;
  language: string;
  /** Without it there is no other language. */
  onTranslate?: () => void;
  leaving: ReturnType<typeof useLeaveActivity>;
}

const HEADER_STAYS = 3000;

/** The header is there at the start and whenever the reader goes back, and gives way to the pages otherwise. */
function useHeader(page: number) {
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

/** A document that is open: its pages between the header and the footer. */
export function DocumentReader(props: DocumentReaderProps) {
  const { document, variantActivityId, moduleId, isHostedModule, leaving, infoIconModalRef } = props;
  const sheet = useRef<ModalBoxHandle>(null);
  const reading = useReading({
    document,
    activityId: variantActivityId,
    moduleId,
    isHostedModule,
    onStart: (tracker) => {
      leaving.hold(tracker);
      props.setAnalyticsTracker(tracker);
      props.fetchStatusAndShowInfoIcon(props.isNewActivity, document.cumulativeTimeSpent, infoIconModalRef);
    },
    onEnd: leaving.drop,
  });
  const { page } = reading;
  const [isHeaderShown, setIsHeaderShown] = useHeader(page);
  const [isComplete, setIsComplete] = useState(document.isComplete);

  const goOn = () => {
    reading.markAsDone();
    leaving.leave((isSaved) => {
      if (!isSaved) {
        reading.markAsDone(false);
        props.onBack();
        return;
      }
      if (reading.completesNow()) {
        setIsComplete(true);
        props.onUpdateActivityConsumed(props.activityId, variantActivityId, props.displayedActivityId);
      }
      props.onNext();
    });
  };
  const pressFooter = () => {
    const { estimatedDuration, earlyWarningModalRef: warning } = props;
    if (isComplete) {
      leaving.leave(props.onBack);
    } else if (
      warning.current &&
      props.shouldShowEarlyCompletionWarning(
        leaving.tracker.current,
        document.cumulativeTimeSpent,
        estimatedDuration,
      )
    ) {
      warning.current.setOnContinue(goOn);
      warning.current.open();
    } else goOn();
  };
  const download = () => {
    sheet.current?.close();
    const fileName = `${document.activityName}.${document.extension}`;
    void Activity.downloadActivity(document.activityId, fileName, isHostedModule, moduleId);
  };

  const isOrdered = props.canAccessNextActivityWithRespectToRigidFlow;
  const isLastPage = page === document.convertedPagesInfo.length - 1;
  const canGoOn = isOrdered ? reading.isWholeSeen : props.canShowFooterNavigation;
  return (
    <View style={styles.reader}>
      <DocumentSwiper
        pages={document.convertedPagesInfo}
        defaultIndex={reading.firstPage}
        onCardChanged={reading.turnTo}
        onPicture={reading.notePicture}
        onTap={() => setIsHeaderShown(!isHeaderShown)}
        onScroll={([, direction]) => setIsHeaderShown(direction === SCROLL_DIRECTION.UP)}
      />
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
      <ActivityFooter
        show={isLastPage && canGoOn}
        onNext={pressFooter}
        currentActivityIndex={props.currentActivityIndex}
        totalNoOfActivities={props.totalNoOfActivities}
        isGoBackToListing={!isOrdered && props.isNextActivityMandatory}
        completedFooter={isComplete}
        updatedFooterLabel={CurrentLanguage.Language}
        shouldShowInfoIcon
        onPressInfoIcon={() => infoIconModalRef.current?.open()}
      />
      {document.isDownloadable && <DownloadSheet forwardedRef={sheet} onDownload={download} />}
    </View>
  );
}

interface DownloadSheetProps {
  forwardedRef: React.RefObject<ModalBoxHandle | null>;
  onDownload: () => void;
}

function DownloadSheet({ forwardedRef, onDownload }: DownloadSheetProps) {
  const { bottom } = useInsets();
  return (
    <AppModalBox
      ref={forwardedRef}
      position="bottom"
      animationDuration={250}
      backButtonClose
      backdropPressToClose
      swipeToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      style={[styles.sheet, { paddingBottom: bottom + 8 }]}
    >
      <Touchable onPress={onDownload} style={styles.option} testID="activity-download">
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.downloadSVG}
          size={22}
          tintColor={CurrentTheme.Theme.TEXTCOLORFIVE}
        />
        <AppText type={TextType.SEMIBOLD} style={styles.label}>
          {CurrentLanguage.Language.header.download}
        </AppText>
      </Touchable>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  reader: { flex: 1, overflow: 'hidden' },
  sheet: { width: '100%', maxWidth: 500, paddingTop: 8, backgroundColor: Theme.WHITE },
  option: { flexDirection: 'row', alignItems: 'center', gap: 16, height: 56, paddingHorizontal: 20 },
  label: { flex: 1, color: Theme.TEXTCOLORFIVE },
});
