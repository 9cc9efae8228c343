import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readRecord } from '../../../core/lib/readValues';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../../shell/registry';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { CommonHelper } from '../../../ui/CommonHelper';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { IndicatorSize, LoadingMask } from '../../../ui/LoadingMask';
import { DataFetchAndDisplayPattern, LoadingState } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useLoad } from '../../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../../ui/lists/useReloadOnFocus';
import { AppImage } from '../../../ui/pictures/AppImage';
import { raisedCard } from '../../../ui/raisedCard';
import { linesFor } from '../../../ui/textScale';
import { useLeaveConfirmation } from '../../../ui/useLeaveConfirmation';
import { showSomethingWentWrong } from '../../details/enrolmentFailure';
import { type BatchToComplete, ClassroomBatchApi, type CompletionRules } from '../ClassroomBatchApi';
import { BatchTexts } from './BatchTexts';
import { canCompleteNow } from './canCompleteNow';
import { LocationMismatchModal } from './LocationMismatchModal';
import { openParticipants } from './openParticipants';
import { ParticipantColumns } from './ParticipantColumns';
import { ProofAttachmentComponent } from './ProofAttachmentComponent';
import { useLoaderBox } from './useLoaderBox';
import { useProofs } from './useProofs';

type CompletionProps = ScreenProps<'CLASSROOM_COMPLETION_VIEW'>;

function Completion({ batch, navigation, route }: CompletionProps & { batch: BatchToComplete }) {
  const { moduleId, batchId } = batch;
  const { isPhotoProofRequired = false }: CompletionRules = readRecord(batch.batchMetaData);
  const { loader, showLoader } = useLoaderBox();
  const proofs = useProofs(batch, showLoader);
  const letGo = useLeaveConfirmation(proofs.unsent.length > 0);
  const participants = useLoad({
    key: ['participantCounts', moduleId, batchId],
    load: () => ClassroomBatchApi.getBatchParticipantStatusCount(moduleId, batchId),
  });
  // People keep scanning codes while the trainer looks at the lists.
  useReloadOnFocus(participants.refresh);
  const isPhotoMissing = isPhotoProofRequired && proofs.loadingState === LoadingState.FETCHED_BUT_EMPTY;
  const mismatch = useRef<ModalBoxHandle>(null);
  const cancel = useRef<(() => void) | undefined>(undefined);
  useEffect(() => () => cancel.current?.(), []);
  const { activity, classroom } = CurrentLanguage.Language;

  const complete = async () => {
    showLoader(classroom.markingAsCompleted);
    if (!(await canCompleteNow(batch))) {
      showLoader(null);
      cancel.current = CommonHelper.toggleModalWithTimeout(() => mismatch.current?.open());
      return;
    }
    try {
      await ClassroomBatchApi.markBatchAsCompleted(moduleId, batchId);
    } catch {
      showLoader(null);
      showSomethingWentWrong();
      return;
    }
    showLoader(null);
    route.params?.onGoBack?.();
    letGo();
    closeOwnScreen(navigation);
  };
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.card}>
          <BatchTexts batch={batch} />
          <DataFetchAndDisplayPattern
            loadingState={participants.loadingState}
            retry={participants.retry}
            showFetchingMessage={() => (
              <LoadingMask
                size={IndicatorSize.SMALL}
                text={classroom.fetchingParticipantsStatus}
                style={styles.loading}
              />
            )}
            showData={() => (
              <ParticipantColumns
                counts={participants.data!}
                onPress={(group) => openParticipants(navigation, batch, group, participants.data!)}
              />
            )}
          />
        </View>
        <ProofAttachmentComponent {...proofs} />
      </ScrollView>
      <BottomBar>
        <View style={styles.warning}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.unAnsweredIcon}
            size={18}
            tintColor={CurrentTheme.Theme.WARNING}
          />
          <AppText type={TextType.SNORMAL} numberOfLines={linesFor(4)} style={styles.warningText}>
            {isPhotoMissing && `${classroom.addPhotoFirst} `}
            {classroom.absentWarningText}
          </AppText>
        </View>
        <AppButton
          buttonNeutral
          textType={TextType.BOLD}
          title={activity.markAsComplete}
          disabled={proofs.unsent.length > 0 || (isPhotoProofRequired && proofs.proofs.length === 0)}
          onPress={() => void complete()}
        />
      </BottomBar>
      {loader}
      <LocationMismatchModal
        modalRef={mismatch}
        message={classroom.locationAndDateMismatchMessageForSm}
        onPressCancel={() => mismatch.current?.close()}
        onPressRetry={() => {
          mismatch.current?.close();
          cancel.current = CommonHelper.toggleModalWithTimeout(() => void complete());
        }}
      />
    </View>
  );
}

/** Where a skill master marks a batch as completed. */
export function ClassroomCompletionView(props: CompletionProps) {
  const batch = props.route.params?.batch;
  // The batch is missing after a reload of the page in a browser.
  return batch ? <Completion {...props} batch={batch} /> : <AppEmptyDataView />;
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  content: { gap: 20, padding: 16 },
  card: { ...raisedCard, gap: 4, padding: 16 },
  loading: { flex: 0, padding: 12, backgroundColor: Theme.TRANSPARENT },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  warningText: { flex: 1, color: Theme.TEXTCOLOR },
});
